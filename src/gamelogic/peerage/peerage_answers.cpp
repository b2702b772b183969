// The peerage's answers. Each carries the whole record.
#include "gamecore/player/peerage.h"
#include "gamelogic/peerage/openers.h"
#include "network/answer.h"

namespace kx {

// Listed after the store in the upgrade answer, because the decree takes the new rank from the
// stored record. Opened earlier, it would compare the old rank with the one below.
static void announce(const Answer&) { showPeerageUpShowWnd(); }

// This answer and the start of a dispatch are only stored; the others go through applyDelta before
// the store.
ANSWER(GS_Peerage_Data_Ack, store<PeerageInfo>)
ANSWER(GS_Peerage_TaskStart_Ack, store<PeerageInfo>)
ANSWER(GS_Peerage_TaskRefresh_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_TaskEnd_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_Upgrade_Ack, applyDelta, store<PeerageInfo>, announce)
ANSWER(GS_Peerage_TalentActive_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_TalentUpgrade_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_DailyAward_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_UnlockAward_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_Appoint_Ack, applyDelta, store<PeerageInfo>)
ANSWER(GS_Peerage_AppointCancel_Ack, applyDelta, store<PeerageInfo>)

}  // namespace kx
