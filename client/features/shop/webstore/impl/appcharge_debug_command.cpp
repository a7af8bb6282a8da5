/*
 * Adds two debug commands that simulate a web store link, one for each flow. A command takes a
 * sample from DeepLinksMock and publishes it through the data router, so that no real link or
 * browser is needed to start the flow.
 */
#include <memory>

#include "client/core/debug/debug_command.h"
#include "client/core/network/data_router.h"
#include "client/features/shop/webstore/impl/deep_links_mock.h"

namespace qs::shop {
namespace {

class AppchargeDebugCommand final : public debug::DebugCommand {
 public:
  void Describe(debug::CommandList& commands) override {
    using Self = AppchargeDebugCommand;
    const debug::CommandNotes notes{.Group = debug::groups::kDeepLinks};
    commands.Add("TriggerAppchargerMobileDeepLink", this, &Self::TriggerAppchargerMobileDeepLink, notes);
    commands.Add("TriggerAppchargerDesktopDeepLink", this, &Self::TriggerAppchargerDesktopDeepLink, notes);
  }

 private:
  // The sample names no feature, so it has to be recognised by its flow, public key and callback
  // alone.
  void TriggerAppchargerMobileDeepLink() { Publish(DeepLinksMock::CreateMobileFeaturelessLink()); }
  void TriggerAppchargerDesktopDeepLink() { Publish(DeepLinksMock::CreateDesktopFeatureLessLink()); }
  void Publish(marketing::DeepLinkInfo link) {
    _dataRouter.Publish<marketing::DeepLinkInfo>(std::make_shared<marketing::DeepLinkInfo>(std::move(link)));
  }

  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
};

const debug::DebugCommandClass<AppchargeDebugCommand> kCommands;

}  // namespace
}  // namespace qs::shop
