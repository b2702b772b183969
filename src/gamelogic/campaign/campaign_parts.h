#pragma once
#include "gamecore/player/campaign.h"
#include "gamelogic/shared/panel.h"

// Controls and prompts that several of the campaign's windows share.
namespace kx {

inline const std::string kCloseCampaignQuestion =
    "关闭战役会重置本关卡，但会保存已获得的宝箱和探索度。请问是否要关闭本关战役？";
// Asks with the buttons "go on" and "close the campaign"; the latter sends its request.
void askToCloseCampaign(const std::string& question, std::function<void()> goOn = {});

void bindCampaignBoxes(Node&, int campaignId);  // "lbBig", "lbSmall" and "lbSecret": opened and total
void bindWounds(Node&, std::int64_t heroId);    // the bars "hp" and "mp", and the mark "dead"

inline constexpr std::array kCardQualities{EQuality::Blue, EQuality::Purple, EQuality::Golden};
inline std::string bonusText(double fvFactor) { return str('+', fvFactor * 100, '%'); }

// The face of a buff card. Its button is "frame".
class BuffCardFace : public Panel {
public:
    BuffCardFace() : Panel("layout/campaign/card") {}
    void refreshItem(int cardId);  // an unknown card is hidden
    void setSelected(bool on) { get("select").setVisible(on); }
};

}  // namespace kx
