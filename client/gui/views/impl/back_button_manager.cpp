/*
 * Checks for the back key on each engine update and walks the layers from the top down until
 * something takes the press. On the way, blocked input, a listener on a layer without a view, an
 * open menu or a view that blocks the key ends the walk, so nothing further down reacts to the
 * same press.
 */
#include "client/gui/views/impl/back_button_manager.h"

#include <algorithm>

#include "client/core/utils/engine/engine_host.h"
#include "client/gui/views/back_button_listener.h"
#include "client/gui/views/layer_transform_provider.h"
#include "client/gui/views/unfolding_menu.h"
#include "client/gui/views/view_layer_names.h"
#include "client/gui/views/view_manager.h"
#include "engine/engine.h"
#include "engine/input/input_system.h"
#include "engine/scene/game_object.h"

namespace qs::views {
namespace {

bool CloseMenuIn(const IManagedView& view) {
  // Stops at the first menu that closes, so one press closes one menu at most.
  return std::ranges::any_of(view.Current().GetAllInChildren<IUnfoldingMenu>(), &IUnfoldingMenu::TryClose);
}

// Returns false if nothing in there takes the key.
bool PressBackIn(const GameObject& top) {
  const auto listeners = top.GetAllInChildren<IBackButtonListener>();
  if (!listeners.empty()) listeners.back()->OnBackButtonPressed();
  return !listeners.empty();
}

}  // namespace

BackButtonManager::BackButtonManager() {
  Inject<utils::IEngineHost>().Updated += {this, &BackButtonManager::OnUpdated};
}

void BackButtonManager::OnUpdated() {
  if (!Engine::Current().Get<InputSystem>().BackPressed()) return;
  const auto& layers = _viewManager.Layers();
  for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) {
    const IManagedView* view = (*layer)->CurrentView();
    // A blocker can be an active object that is no view, so the layer's children are checked. The
    // press is dropped.
    if (!view && (*layer)->LayerId() == ViewLayerNames::InteractionBlocker && IsInputBlocked()) return;
    // The crash game's help is on a layer, but is no view.
    if (!(*layer)->HasView() && PressBackIn(*_layers.GetLayerTransform((*layer)->LayerId()))) return;
    if (view && !view->IsClosing() && CloseMenuIn(*view)) return;
    // A view that does not block the key is passed over, so one below it can still take the press.
    if (!view || !view->ViewDef()->BlocksBackButton) continue;
    // A closing view still uses up the press. Otherwise a second press during its transition would
    // reach the screen beneath.
    if (!view->IsClosing()) PressBackIn(view->Current());
    return;
  }
}

bool BackButtonManager::IsInputBlocked() const {
  return std::ranges::any_of(_layers.GetLayerTransform(ViewLayerNames::InteractionBlocker)->Children(),
                             [](const auto& each) { return each->IsActive(); });
}

}  // namespace qs::views
