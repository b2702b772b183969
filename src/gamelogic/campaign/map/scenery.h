#pragma once
#include "gamecore/tables/campaign_map.h"
#include "platform/sprite.h"

// The two layers of a campaign's map that cover every cell. They keep no node for a cell and draw only what is in
// sight, so the size of a map costs nothing.
namespace kx {

// The colours of a campaign's landscape, and its weather effect.
struct CampaignLook {
    int id = 0;
    std::string wild, road, roadRim, water, waterRim, fog;
    std::string air;  // an effect over the whole screen
};
RECORD(CampaignLook, id, wild, road, roadRim, water, waterRim, fog, air)
const CampaignLook& campaignLook(int campaignId);

// The ground. Roads and waters are washes, areas of flat colour that run together from cell to cell. The tiles'
// pictures stand on them.
class kxCampaignMapManager : public Node {
public:
    void load(const CampaignMapSet&, const CampaignLook&);

protected:
    void draw(DrawList&, const Look&) override;

private:
    enum class Wash : std::uint8_t { None, Water, Road };
    struct Ground {
        Wash wash = Wash::None;
        const Texture* picture = nullptr;
    };
    const Ground& at(HexCell) const;  // a cell outside the map repeats the nearest one inside
    void drawPaper(DrawList&, const Look&) const;
    void drawWash(DrawList&, Look, std::span<const HexCell>, Wash, Color, double rim) const;

    const CampaignMapSet* m_set = nullptr;
    const CampaignLook* m_look = nullptr;
    std::vector<Ground> m_ground;  // by cell
    std::map<std::string, Ref<Texture>> m_pictures;
    Ref<Texture> m_paper, m_blot;
};

// The clouds over the unexplored cells and around the map.
class kxCampaignFog : public Node {
public:
    kxCampaignFog();
    void cover(const CampaignMapSet&, const CampaignLook&);  // covers every cell
    enum class Lift { AtOnce, Slowly };
    void open(int mindex, Lift);
    bool covers(int mindex) const;

protected:
    void draw(DrawList&, const Look&) override;

private:
    const CampaignMapSet* m_set = nullptr;
    std::vector<double> m_goneAt;  // by cell, the value of m_time at which its cloud is gone
    double m_time = 0;
    std::array<Ref<Texture>, 3> m_clouds;
};

}  // namespace kx
