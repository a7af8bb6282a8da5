/*
 * Fixes the vocabulary for interactions as compile-time strings. It holds no state; a constant can
 * be passed wherever the interaction calls take a std::string name, and its value then shows up in
 * texts such as the history "QS_Shop <== QS_GameExit". Reports contain the values, not the C++
 * names, so changing a value separates the data recorded before from the data recorded after.
 */
#pragma once

namespace qs::monitoring {

// The names under which the client records what the player does.
struct Interaction {
  // These two values mark a phase, the start or the end, and not a particular interaction; they
  // carry no QS_ prefix.
  static constexpr const char* StartInteractionState = "INTERACTION_STARTED";
  static constexpr const char* StopInteractionState = "INTERACTION_ENDED";

  static constexpr const char* ApplicationBackground = "QS_ApplicationBackground";
  static constexpr const char* ApplicationRestart = "QS_ApplicationRestart";
  static constexpr const char* LoadingFunnel = "QS_LoadingFunnel";
  // The name alone tells the two ways of receipt apart. Shown and discarded have one name each, so
  // there the origin is no longer visible in the name.
  static constexpr const char* CrmReceivedServer = "QS_Crm_Received_Server";
  static constexpr const char* CrmReceivedVantor = "QS_Crm_Received_Vantor";
  static constexpr const char* CrmShown = "QS_Crm_Shown";
  static constexpr const char* CrmDiscarded = "QS_Crm_Discarded";
  static constexpr const char* SocialSignIn = "QS_SocialSignIn";
  static constexpr const char* Ads = "QS_Ads";
  static constexpr const char* Payments = "QS_Payments";
  static constexpr const char* GameEnter = "QS_GameEnter";
  static constexpr const char* GameExit = "QS_GameExit";
  static constexpr const char* PiggyBankShopV2 = "QS_PiggyBankShop_V2";
  static constexpr const char* Shop = "QS_Shop";
  static constexpr const char* OutOfCoins = "QS_OutOfCoins";
  static constexpr const char* Settings = "QS_Settings";
  static constexpr const char* ZarnelStrikes = "QS_ZarnelStrikes";
  static constexpr const char* Collectables = "QS_Collectables";
  static constexpr const char* Charms = "QS_Charms";
  static constexpr const char* UncollectedOrbs = "QS_UncollectedOrbs";
  static constexpr const char* StarscapesLinear = "QS_StarscapesLinear";
  static constexpr const char* StarscapesNonLinear = "QS_StarscapesNonLinear";
  static constexpr const char* LiveOpsEvent = "QS_LiveOpsEvent";
  static constexpr const char* LiveOpsEngine = "QS_LiveOpsEngine";
  static constexpr const char* PersistenceSlot = "QS_PersistenceSlot";
  static constexpr const char* PersistenceSpaceMap = "QS_PersistenceSpaceMap";
  // The value lacks the word Supreme: search reports for "QS_DailySpin".
  static constexpr const char* DailySupremeSpin = "QS_DailySpin";
  static constexpr const char* RollingOffer = "QS_RollingOffer";
  static constexpr const char* ZarnelWheel = "QS_ZarnelWheel";
  static constexpr const char* CrmInbox = "QS_Crm_Inbox";
  static constexpr const char* JackpotTower = "QS_JackpotTower";
};

}  // namespace qs::monitoring
