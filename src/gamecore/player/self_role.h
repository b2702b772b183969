#pragma once
#include "gamecore/award.h"
#include "gamecore/player/member.h"
#include "gamecore/player/role_info.h"

namespace kx {

// The player's own profile. Holdings and progress are in the other members of the model: kMoneyHandler, kHeroHandler,
// kFormation ...
class kxSelfRole {
public:
    void update(double frameTime);
    void onAfterEnterGame();  // called when the snapshot has arrived

    // Before login, and so without a snapshot, all of these are 0 or "".
    std::string getName() const { return info()->RoleName; }
    std::int64_t getPlayerId() const { return info()->RoleId; }
    int getLevel() const { return info()->Level; }
    int getVipLevel() const { return info()->VipLevel; }
    std::int64_t getFightValue() const { return info()->FV; }
    int getAvatarId() const { return info()->AvatarId; }
    int getHeadId() const { return info()->HeadId; }
    int getHeadFrameId() const { return info()->HeadFrameId; }

    bool isHeadFrameUnLocker(int headFrame) const;
    int getMaxHeadFrame() const;
    bool isFuncAwardGetted(EFuncType) const;  // its unlock award is claimed

    // Replaces RoleBaseInfo. Ignores a field that is not a record.
    void updateBaseInfo(JsonView record);

    // The level-up window waits until no battle or tutorial is running, and nothing is about to cover it.
    bool isNeedShowLevelUp() const { return m_needShowLevelUp; }
    void setNeedShowLevelUp(bool need) { m_needShowLevelUp = need; }
    void checkShowLevelUp() const;
    int levelBefore() const { return m_levelBefore; }  // the last rise, which can be of several levels

    void tipTouchSelf() const;

    std::int64_t initFightPower = 0;  // when the game was entered

private:
    std::shared_ptr<const RoleBaseInfo> info() const;

    bool m_needShowLevelUp = false;
    int m_levelBefore = 0;
};
inline Member<kxSelfRole> g_Self;

}  // namespace kx
