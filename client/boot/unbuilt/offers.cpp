#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/offers/open_rolling_offer_command.h"
#include "client/features/offers/rolling_offer_model.h"

namespace qs::app {
namespace {

class NoOffers final : public Object, public offers::IRollingOfferModel {
 public:
  bool IsRollingOfferEnabled() const override { return false; }
  DateTime EndTime() const override { return {}; }
};

class NoRollingOffer final : public Object, public offers::IOpenRollingOfferCommand {
 public:
  void Execute(std::string) override {}
};

void BindOffersStandIns(Container& container) {
  container.Bind<NoRollingOffer>().As<offers::IOpenRollingOfferCommand>();
  container.Bind<NoOffers>().As<offers::IRollingOfferModel>();
}

const Unbuilt kOffers({
    .Bindings = {"RollingOfferInstaller"},
    .Views = {"RollingOfferLoadingScreenPopup", "RollingOfferHomeView", "RollingOfferOddsInfoView"},
    .StandIns = BindOffersStandIns,
});

}  // namespace
}  // namespace qs::app
