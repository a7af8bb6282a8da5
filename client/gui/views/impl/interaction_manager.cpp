/*
 * Covers a layer while work is going on: loading processes show a panel, and input blocking
 * activates an invisible blocker. Both are counted, so processes may overlap: the first Begin call
 * shows the cover, the last End call hides it, and each Begin needs exactly one End. Panels are
 * created on first use, hidden between uses, and deleted when the restart notifier raises
 * CommandsEnded.
 */
#include "client/gui/views/impl/interaction_manager.h"

#include "client/core/app/background_restart_manager.h"
#include "client/core/app/restart_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/asset_bundles_service.h"
#include "client/gui/views/impl/invisible_blocker.h"
#include "client/gui/views/missing_view_template_exception.h"
#include "client/gui/views/view_definitions.h"

namespace qs::views {
namespace {

using app::UIState;

}  // namespace

InteractionManager::InteractionManager(GameObject& layer)
    : _layer(&layer), _invisibleBlocker(&AddInvisibleBlocker(layer)) {
  Inject<app::IRestartNotifier>().CommandsEnded += {this, &InteractionManager::DeletePanels};
}

void InteractionManager::BeginLoadingProcess(bool isBlackBackgroundNeeded) {
  // Only the first process chooses the panel. After calls with false and then true, LoadingPanel
  // stays until both processes have ended.
  if (_loadingProcesses == 0) {
    _uiState.UpdateState(UIState::ShowingLoadingPanel, true);
    ShowPanel(isBlackBackgroundNeeded ? ViewDefinitions::ClassicLoadingPanel : ViewDefinitions::LoadingPanel);
  }
  ++_loadingProcesses;
  // Called for each process and not just the first, to pair with the unblocking in each
  // EndLoadingProcess.
  _backgroundRestart.BlockRestartInBackground();
}

void InteractionManager::EndLoadingProcess() {
  --_loadingProcesses;
  _backgroundRestart.UnblockRestartInBackground();
  if (_loadingProcesses != 0) return;
  _uiState.UpdateState(UIState::ShowingLoadingPanel, false);
  HidePanels();
}

void InteractionManager::ShowPanel(std::shared_ptr<const ViewDefinition> definition) {
  // A new definition gets an empty handle here, and the entry stays empty if the load below
  // throws. That is why the loops over _panels test each handle.
  Handle<GameObject>& panel = _panels[definition];
  if (!panel) {
    const auto original = _assetBundles.LoadAsset<GameObject>(definition->LandscapeAssetPath);
    if (!original) throw MissingViewTemplateException(definition->ViewId);
    panel = &Instantiate(*original, &*_layer);
  }
  panel->SetActive(true);
}

void InteractionManager::HidePanels() {
  for (const auto& [definition, panel] : _panels) {
    if (panel) panel->SetActive(false);
  }
}

void InteractionManager::DeletePanels() {
  for (const auto& [definition, panel] : _panels) {
    if (panel) Destroy(*panel);
  }
  // Without the entries, the next ShowPanel instantiates its panel afresh. The process counts are
  // left alone, so processes still running must end as usual.
  _panels.clear();
}

void InteractionManager::BeginInputBlocking() {
  if (_blockingProcesses == 0) {
    _uiState.UpdateState(UIState::ShowingInvisibleInputBlocker, true);
    _invisibleBlocker->SetActive(true);
  }
  ++_blockingProcesses;
}

void InteractionManager::EndInputBlocking() {
  --_blockingProcesses;
  if (_blockingProcesses != 0) return;
  _uiState.UpdateState(UIState::ShowingInvisibleInputBlocker, false);
  if (_invisibleBlocker) _invisibleBlocker->SetActive(false);  // a load can outlive the scene
}

}  // namespace qs::views
