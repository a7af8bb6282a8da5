/*
 * Declares the manager that covers one layer during loading and input blocking. Its two counters
 * are independent, so ending a loading process does not lift an input block.
 */
#pragma once

#include <map>
#include <memory>

#include "base/container.h"
#include "client/gui/views/interaction_manager.h"
#include "client/gui/views/view_definition.h"
#include "engine/scene/game_object.h"

namespace qs::app {
class IBackgroundRestartManager;
class IRestartNotifier;
class IUIStateModel;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesService;
}

namespace qs::views {

class InteractionManager final : public Object, public IInteractionManager {
 public:
  // The layer covers everything that the player must not touch.
  explicit InteractionManager(GameObject& layer);

  void BeginLoadingProcess(bool isBlackBackgroundNeeded) override;
  void EndLoadingProcess() override;
  void BeginInputBlocking() override;
  void EndInputBlocking() override;

 private:
  // Throws MissingViewTemplateException if the panel's asset cannot be loaded.
  void ShowPanel(std::shared_ptr<const ViewDefinition> definition);
  void HidePanels();
  void DeletePanels();

  app::IBackgroundRestartManager& _backgroundRestart = Inject<app::IBackgroundRestartManager>();
  assets::IAssetBundlesService& _assetBundles = Inject<assets::IAssetBundlesService>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  const Handle<GameObject> _layer;
  const Handle<GameObject> _invisibleBlocker;
  // Keyed by the definition's address, not its content: a panel is reused only when the same
  // definition object is passed again.
  std::map<std::shared_ptr<const ViewDefinition>, Handle<GameObject>> _panels;
  // The number of BeginLoadingProcess calls not yet matched by EndLoadingProcess; at zero, the
  // panels are hidden.
  int _loadingProcesses = 0;
  int _blockingProcesses = 0;
};

}  // namespace qs::views
