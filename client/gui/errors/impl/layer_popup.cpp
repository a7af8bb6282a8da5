/*
 * Loads one popup at a time and uses its ViewData as the token of the current request. Open drops
 * the previous popup and starts loading, and the outcome arrives in OnMade or OnFailed, which
 * compare their token with the current one. Destroy clears token and view, so it also cancels a
 * popup that is still loading.
 */
#include "client/gui/errors/impl/layer_popup.h"

#include <utility>

#include "base/log/log.h"
#include "client/gui/views/main_scene.h"
#include "client/gui/views/view_provider.h"

namespace qs::errors {

void LayerPopup::Open(std::shared_ptr<const views::ViewDefinition> definition,
                      std::shared_ptr<views::IPayloadInjector> payload) {
  Destroy();
  const auto request = std::make_shared<views::ViewData>(std::move(definition), std::move(payload));
  // Stored before loading starts, because loading can fail at once and OnFailed ignores a request
  // that is not current.
  _request = request;
  try {
    GameObject& layer = _layer(_container.Get<app::MainScene>());
    _container.Get<views::IViewProvider>()
        .Instantiate(request, layer)
        ->Then({this, [this, request](Handle<views::ManagedView> view) { OnMade(request, view); }})
        ->Fail({this, [this, request](std::exception_ptr) { OnFailed(request); }});
  } catch (const ContainerException& failure) {
    Log::Warn(this, "There are no views yet: {0}", failure);
    OnFailed(request);
  }
}

void LayerPopup::OnMade(const std::shared_ptr<views::ViewData>& request, Handle<views::ManagedView> view) {
  if (!view) return OnFailed(request);
  // Destroy or another Open came while this view was loading.
  if (_request != request) return _container.Get<views::IViewProvider>().Destroy(*view);
  _view = view;
  view->Transition().PlayOutCompleted += {this, &LayerPopup::OnPlayedOut};
}

void LayerPopup::OnFailed(const std::shared_ptr<views::ViewData>& request) {
  if (_request != request) return;
  // Cleared first, so that IsOpen is already false for the listeners of Failed.
  _request.reset();
  Failed();
}

void LayerPopup::Destroy() {
  _request.reset();
  const auto view = std::exchange(_view, nullptr);
  if (!view) return;
  view->Transition().PlayOutCompleted -= {this, &LayerPopup::OnPlayedOut};
  _container.Get<views::IViewProvider>().Destroy(*view);
}

}  // namespace qs::errors
