/*
 * Walks from an announced popup into the piggy bank shop, reads its explanation, and tries three
 * purchases that do not go through before it returns to the lobby.
 */
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

using Outcome = PlayStore::Outcome;

class PiggyShopJourney : public Journey {};

TEST_F(PiggyShopJourney, ExplainsTheBanksAndReturnsWithoutAPurchase) {
  StartToLobby();
  AnnounceFile("pushes/crm_piggy_banks.json");
  Tap("Popup_MultiTargetCrm/Panel/Area/Picture");
  for (const char* each : {"All piggy banks", "$3.99", "180,000", "Ends in"}) WaitForWords(each);

  Tap("PiggyBankShopPopup/Panel/Main/Info");
  WaitForWords("a full card brings a reward");
  Tap("FTUE_PiggiesBanksPopup/Panel/Ok");

  // After each outcome the shop must show the price's 180,000 again, so the next round can tap the
  // same button.
  for (const Outcome each : {Outcome::Cancel, Outcome::Fail, Outcome::Pending}) {
    GetStore().Preset = each;
    Tap("CoinsPiggyBankItem/Buy");
    WaitForWords("Your purchase is being processed…");
    WaitForWords("180,000");
  }
  Tap("PiggyBankShopPopup/Panel/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

}  // namespace
}  // namespace qs::sandbox
