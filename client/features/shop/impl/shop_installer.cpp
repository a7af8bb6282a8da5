#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/shop/impl/open_shop_commands.h"

namespace qs::shop {
namespace {

class ShopInstaller final : public Installer {
  void BindCommands() override { Transient<IOpenShopCommands, OpenShopCommands>(); }
};

const CompositionStep kStep("ShopInstaller", Install<ShopInstaller>);

}  // namespace
}  // namespace qs::shop
