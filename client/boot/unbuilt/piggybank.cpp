#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/piggybank/open_piggy_bank_command.h"

namespace qs::app {
namespace {

class NoPiggyBankShop final : public Object, public piggybank::IOpenPiggyBankCommand {
 public:
  void Execute(std::string) override {}
};

void BindPiggyBankStandIns(Container& container) {
  container.Bind<NoPiggyBankShop>().As<piggybank::IOpenPiggyBankCommand>();
}

const Unbuilt kPiggybank({
    .Views = {"PiggyBankBonusRewardPackDropRatesView", "PiggyBankShopPopupView", "PiggyBankPurchaseCompletePopupView",
              "PiggyBankInfoPopupView"},
    .StandIns = BindPiggyBankStandIns,
});

}  // namespace
}  // namespace qs::app
