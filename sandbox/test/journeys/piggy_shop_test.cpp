#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/gui/views/view_definitions.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class PiggyShopJourney : public Journey {};

TEST_F(PiggyShopJourney, ExplainsTheBanksAndStaysAfterACancelledPurchase) {
  StartToLobby();
  _stage.Container().Resolve<piggybank::IOpenPiggyBankCommand>()->Execute();
  for (const char* each : {"All piggy banks", "$3.99", "180,000", "Ends in"}) WaitForWords(each);

  Tap("PiggyBankShopPopup/Panel/Main/Info");
  WaitForWords("a full card brings a reward");
  Tap("FTUE_PiggiesBanksPopup/Panel/Ok");

  GetStore().Preset = PlayStore::Outcome::Cancel;
  Tap("CoinsPiggyBankItem/Buy");
  WaitForWords("Your purchase is being processed…");
  WaitForWords("180,000");
  Tap("PiggyBankShopPopup/Panel/Close");
  _stage.WaitUntil([&] { return IsInLobby(); });
}

}  // namespace
}  // namespace qs::sandbox
