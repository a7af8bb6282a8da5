/*
 * Registers the web view's navigation view as a sample during static initialization, to be opened
 * where an IWebViewService is bound.
 */
#include "client/features/marketing/web_view_service.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::utils {

using views::ViewSample;

const bool kWebView = ViewSample::Add(views::ViewDefinitions::WebViewNavigationCloseView,
                                      {.CanOpen = ViewSample::WhereBound<marketing::IWebViewService>});

}  // namespace qs::utils
