/*
 * Sets a plate with a touch area below each table row's piece that the city layout contains, and
 * polls its lock, marks and dots every second. Features register tip texts through BuildingTip,
 * and showTip lets the plates speak in the order they were created. A tap passes the lock check
 * first and then follows the row's link key.
 */
#include "gamelogic/city/building.h"

#include "gamecore/bubble.h"
#include "gamecore/event.h"
#include "gamecore/foreign_text.h"
#include "gamecore/player/destinations.h"
#include "gamecore/player/fun_helper.h"
#include "gamecore/player/game_data.h"
#include "gamecore/player/local_settings.h"
#include "gamecore/player/operate.h"
#include "gamecore/player/rank.h"
#include "gamecore/player/red_points.h"
#include "gamecore/ui_animation.h"
#include "gamelogic/city/walkers.h"
#include "gamelogic/shared/each_second.h"
#include "gamelogic/shared/ui_effect.h"
#include "network/msg_rank.h"
#include "platform/ui/button.h"

#include <optional>

namespace kx {

// Each Building keeps a reference to its row instead of a copy, so rows have to outlive the
// plates, as the constant table does.
struct BuildingRow {
    EBuildingType type;
    std::string_view piece, name;  // the node's name in the city table; the text on the plate
    std::string_view link;         // empty for a building that is not open
    // Left empty, the plate and its speech bubble never get a dot.
    std::optional<ERedPointType> red = {};
};

namespace {

using Type = EBuildingType;
// The order matters beyond looks: plates are created in it, so earlier rows are asked first when
// tips compete for the few places.
constexpr BuildingRow kRows[] = {
    {Type::Smithy, "Smithy", "熔炼坊", "smelt"},
    {Type::Bar, "Bar", "酒馆", "bar", ERedPointType::Bar},
    {Type::CityLord, "CityLord", "王城", "peerage", ERedPointType::CityLord},
    {Type::Legion, "Legion", "军团", "legion", ERedPointType::Legion},
    {Type::Tech, "Tech", "兵法阁", "tech", ERedPointType::Tech},
    {Type::HeroSoul, "HeroSoul", "将魂殿", "herosoul", ERedPointType::HeroSoul},
    {Type::Rank, "Rank", "群英碑", "rank", ERedPointType::Rank},
    {Type::Arena, "Arena", "演武场", "pvp", ERedPointType::PVP_Arena},
    {Type::Shop, "Shop", "商铺", "shop"},
    {Type::Kuafu, "Kuafu", "边关", ""},
};
constexpr double kPlate = 186;  // the plates stand in one row below all doors
constexpr int kMostTips = 3;

auto& tips() {  // Constructed on first use: other files register at start-up.
    static std::vector<std::pair<EBuildingType, std::function<std::string_view()>>> tips;
    return tips;
}

}  // namespace

// The function is stored and called each time a tip is wanted, so its answer may change during
// play. Several may be registered for one building; the first that returns a text wins.
BuildingTip::BuildingTip(EBuildingType type, std::function<std::string_view()> text) {
    tips().emplace_back(type, std::move(text));
}

// Shows the player with the highest fight value beside the rankings building.
class Leader : public Panel {
public:
    Leader() : Panel("layout/city/leader") {
        setPosition({-118, 30});
        registerEvent(*this, Event_Update_Rank, [this] { refresh(); });
        eachSecond(*this, [this] {
            constexpr int kAsksEvery = 301;
            // The short circuit lets m_seconds advance only while the parent is visible. Requests
            // go out at 301, 602 and so on counted seconds, about every five minutes of looking at
            // the city.
            if (parent() && parent()->allVisible() && ++m_seconds % kAsksEvery == 0)
                send(GS_Rank_Top_Req{}, Wish::Poll);
        });
    }

private:
    void refresh() {
        auto list = gameData<RankTopList>();
        // Without a list, or without an entry for the fight value, the panel stays as it was; the
        // first child is made visible only once there is a leader to show.
        if (!list) return;
        auto first = std::ranges::find(*list, ERankType::FV, &RankTop::RankType);
        if (first == list->end()) return;
        auto& figure = get<kxUIAnimation>("figure");
        figure.refreshHeroTemplateId(first->RankDetail.RoleBaseInfo.HeadId);
        figure.setAnimation("idle", true);
        setNameTag(get("tag"), plainLine(first->RankDetail.RoleBaseInfo.RoleName));
        children()[0]->setVisible(true);
    }
    int m_seconds = 0;
};

// A building's name plate with its marks and tip bubble. Its touch area also covers the building above it.
class Building : public Panel {
public:
    Building(const BuildingRow& row, const Node& piece) : Panel("layout/city/building"), m_row(row) {
        setName(std::string(row.piece));
        setAnchor({0.5, 0});
        Rect box = piece.box();
        // The anchor is the middle of the lower edge, so a piece at x 400 with width 200 puts the
        // plate at x 500.
        setPosition({box.x + box.width / 2, kPlate});
        get<Label>("openName").setText(std::string(row.name));
        get<Label>("lockedName").setText(std::string(row.name));
        if (row.type == Type::Rank) emplace<Leader>();

        // Reaches from the plate line to the top of the piece: with y 250 and height 300 it is 250
        // + 300 - 186 = 364 high and ends at 550.
        auto& touch = emplace<Button>(Size{box.width, box.y + box.height - kPlate});
        touch.setName("touch");
        touch.setAnchor({0.5, 0});
        touch.setPosition({size().width / 2, 0});
        touch.setZoomTarget(children()[0].get());
        touch.setTapDistance(kTapInList);
        touch.setSwallows(false);  // a drag that begins here scrolls the city
        touch.onTap([this] { enter(); });
        eachSecond(*this, [this] { refresh(); });
    }

    EBuildingType type() const { return m_row.type; }

    // Returns whether the building had a tip to show.
    bool showTip() {
        // Hidden before the checks, so that a bubble from an earlier call does not stay when the
        // building is now locked or has nothing to say.
        m_tip.setVisible(false);
        if (kxFunHelper::isBuildingLockNoTip(m_row.type)) return false;
        std::string_view text;
        for (auto& [type, test] : tips())
            if (type == m_row.type && text.empty()) text = test();
        if (text.empty()) return false;
        get<Label>("tipText").setText(std::string(text));
        m_tip.setCascadeAll(true);
        m_tip.setVisible(true);
        // Has to follow setVisible, because the dot and the bar's marker depend on whether the tip
        // is visible.
        refresh();
        // The bubble lasts six seconds in all. Nothing refreshes the plate when it hides; the next
        // tick of the second timer gives the dot back.
        play(m_tip, steps().fadeIn(0.5).wait(5).fadeOut(0.5).hide());
        return true;
    }

private:
    void refresh() {
        // The silent lock test, since this runs every second; enter uses the one that tells the
        // player why.
        bool locked = kxFunHelper::isBuildingLockNoTip(m_row.type);
        get("open").setVisible(!locked);
        get("locked").setVisible(locked);
        get("marker").setVisible(m_row.type == Type::Bar && !m_tip.visible() && kOperateHandler.getTimeHeroCount() > 0);
        get("discount").setVisible(m_row.type == Type::Shop && kOperateHandler.isShopDiscount());
        bool due = m_row.red && kRedPointHandler.hasRedPoint(*m_row.red), tip = m_tip.visible();
        Node& plate = get("plate");
        setSign(plate, !locked && m_new ? MarkSign::New : MarkSign::None);
        setDot(plate, due && !tip);  // the tip takes it over
        setDot(get("speech"), due);
    }

    void enter() {
        // A locked building returns here, so its "new" mark survives until a tap gets through.
        if (kxFunHelper::isBuildingLockAndTip(m_row.type)) return;
        if (m_row.link.empty()) g_Bubble.bubbleInfo("暂未开放");
        else kxLinkHelper::execLink(m_row.link);
        // The exchange writes the stored tag once at most. A building that is not open yet loses
        // its mark too, as this runs after either branch.
        if (std::exchange(m_new, false)) kSetHandler.mainBuildingNewTag(m_row.type).see();
        refresh();
    }

    // Declared before m_new, whose initializer reads it; members are initialized in the order of
    // declaration.
    const BuildingRow& m_row;
    bool m_new = kSetHandler.mainBuildingNewTag(m_row.type).due();  // the player has never entered it
    Node& m_tip = get("tip");
};

// A piece found in the far layer gets its plate in the far doors, and likewise for near. A row
// whose piece is in neither layer gets no plate.
kxMainWnd_Building::kxMainWnd_Building(Panel& city) {
    for (const BuildingRow& row : kRows)
        for (auto [layer, doors] : {std::pair("far", "farDoors"), std::pair("near", "nearDoors")})
            if (Node* piece = city.get(layer).find(row.piece)) {
                m_buildings.push_back(make<Building>(row, *piece));
                city.get(doors).add(m_buildings.back());
            }
}

// Defined here because the header only declares Building, and destroying the vector of references
// needs the complete type.
kxMainWnd_Building::~kxMainWnd_Building() = default;

// Returns null when the layout gave this type no plate, so callers have to check.
Node* kxMainWnd_Building::getBuildNode(EBuildingType type) const {
    auto found = std::ranges::find_if(m_buildings, [type](auto& building) { return building->type() == type; });
    return found == m_buildings.end() ? nullptr : (*found)->find("touch");
}

void kxMainWnd_Building::showTip() {
    int count = 0;
    for (auto& building : m_buildings)
        if (count < kMostTips) count += building->showTip();
}

}  // namespace kx
