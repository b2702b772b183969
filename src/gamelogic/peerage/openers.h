#pragma once

namespace kx {

struct PeerageDispatch;

void showPeerageMainWnd();  // the hub
void showPeerageAwardWnd();

// ---- The rank ----
void showPeerageWnd();
void showPeerageUpTaskWnd();
void showPeerageViewWnd();
void showPeerageUpShowWnd();
void showPeerageTaskSetWnd(const PeerageDispatch&);

// ---- Talents and appointments, to which the hub does not lead yet ----
void showPeerageTalentWnd();
void showPeerageAppointMainWnd();
void showPeerageAppointBuildWnd(int buildingId);
void showPeerageAppointSetWnd(int buildingId, int post);

}  // namespace kx
