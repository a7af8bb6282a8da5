#include "base/container.h"
#include "client/boot/unbuilt.h"
#include "client/features/shop/open_shop_commands.h"

namespace qs::app {
namespace {

class NoShop final : public Object, public shop::IOpenShopCommands {
 public:
  void OpenDefault() override {}
  void OpenInTab(shop::ShopTab) override {}
  void OpenInTabWithHistory(shop::ShopTab, bool) override {}
  void OpenWithLocation(const std::string&) override {}
  void OpenAfterDripPackagePurchase() override {}
  void OpenFromCharms(bool) override {}
  void OpenFromCharmsSummary() override {}
};

void BindShopStandIns(Container& container) { container.Bind<NoShop>().As<shop::IOpenShopCommands>().IfUnbound(); }

const Unbuilt kShop({
    .Bindings = {"ShopNotificationsModel", "ShopInstaller", "AppChargeInstaller"},
    .LoadingSteps = {"AppChargeDeepLinkValidator"},
    .Views = {"ShopView", "CatalogProductInformationView", "AppChargeOtpView"},
    .StandIns = BindShopStandIns,
});

}  // namespace
}  // namespace qs::app
