#pragma once

// The openers of the campaign's windows.
namespace kx {

struct CampaignEventDetail;
struct CampaignEventRow;

void showCampaignWnd();               // the list
void showCampaignMapWnd(bool fresh);  // the open campaign; a fresh one begins with its start event

// ---- What an event of the map offers ----
void showCampaignNormalWnd(const CampaignEventRow&);  // somebody to talk to, a spring, a captive
void showCampaignLevelWnd(const CampaignEventRow&);   // an enemy
void showCampaignHelpWnd(const CampaignEventRow&, const CampaignEventDetail&);
void showCampaignBuffCardWnd(const CampaignEventDetail&);

// ---- The team ----
void showCampaignHeroWnd();
void showCampaignBuffWnd();
void showCampaignLogWnd();
void showCampaignEmbattleWnd(const CampaignEventRow& enemy);
void showCampaignTechChangeWnd();

void showMapDesignWnd();  // the developers' road editor; nothing in the game leads there

}  // namespace kx
