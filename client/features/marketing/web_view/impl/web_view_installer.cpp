/*
 * Binds the web view service as the single implementation of its interface, under a named slot.
 */
#include "client/core/wiring/composition.h"
#include "client/core/wiring/installer.h"
#include "client/features/marketing/web_view/impl/web_view_service.h"

namespace qs::marketing {
namespace {

const CompositionStep kSteps[] = {
    {"WebViewService", BindSingle<IWebViewService, WebViewService>},
};

}  // namespace
}  // namespace qs::marketing
