#pragma once

#include "engine/scene/game_object.h"
#include "engine/scene/handle.h"

namespace qs::utils {

// A view that is not managed by the view manager: a template with a legacy presenter and view.
template <class TProperties, class TPresenter, class TView>
struct StandaloneState {
  Handle<TProperties> Properties;
  Handle<TPresenter> Presenter;
  Handle<TView> View;
};

template <class TPresenter, class TView, class TProperties>
StandaloneState<TProperties, TPresenter, TView> CreateStandaloneState(const TProperties& templateOriginal,
                                                                      GameObject* parent) {
  TProperties& properties = Instantiate(templateOriginal, parent);
  TPresenter& presenter = properties.Owner().template Add<TPresenter>();
  TView& view = properties.Owner().template Add<TView>();
  presenter.Initialize();
  view.Initialize();
  return {&properties, &presenter, &view};
}

}  // namespace qs::utils
