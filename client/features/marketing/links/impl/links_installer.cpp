/*
 * Wires the deep links into the client: one composition step binds the provider, a second binds
 * the redirect model with its targets, and a popup handler slot names the handler that follows a
 * pending link. Nothing here can be called from outside, so it takes effect through the static
 * objects kSteps and kHandler.
 */
#include "base/enum_name.h"
#include "base/log/log.h"
#include "client/core/device/application_context.h"
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/links/impl/deep_link_popup_handler.h"
#include "client/features/marketing/links/impl/deep_link_provider.h"
#include "client/features/marketing/links/impl/deep_link_redirect_model.h"
#include "client/features/marketing/links/impl/deep_link_targets.h"
#include "client/gui/popups/handler_slot.h"

namespace qs::marketing {
namespace {

// Binds the provider on every platform, because other features need one; without links it stays empty.
void BindDeepLinkProvider(Container& container) {
  const device::Platform platform = container.Get<device::IApplicationContext>().Platform();
  // Warns and goes on: an early return would leave the features that inject IDeepLinkProvider
  // without a binding.
  if (platform == device::Platform::Unknown || platform == device::Platform::Invalid) {
    Log::Warn(nullptr, "Invalid platform -> {0}", EnumName(platform));
  }
  BindModel<IDeepLinkProvider, DeepLinkProvider>(container);
}

void BindRedirects(Container& container) {
  BindModel<IDeepLinkRedirectModel, DeepLinkRedirectModel>(container);
  BindDeepLinkTargets(container);
}

const CompositionStep kSteps[] = {
    {"DeepLinkProvider", BindDeepLinkProvider},
    {"DeepLinkRedirectInstaller", BindRedirects},
};

const popups::HandlerSlot kHandler("DeepLinkRedirectHandler", popups::MakeHandler<DeepLinkPopupHandler>);

}  // namespace
}  // namespace qs::marketing
