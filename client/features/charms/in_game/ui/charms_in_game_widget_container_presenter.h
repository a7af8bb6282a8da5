#pragma once

#include "base/task.h"
#include "client/features/charms/in_game/ui/charms_in_game_widget_container_view.h"
#include "client/gui/views/base_presenter.h"

namespace qs::charms {

class CharmsAssetsPreloadCommand;
class CharmsMainAssetDownloadManager;

// Adds the charms to a game as soon as their art is loaded. Without it, the game goes on without them.
class CharmsInGameWidgetContainerPresenter final : public views::BasePresenter<CharmsInGameWidgetContainerView> {
 public:
  void Initialize() override { CreateWidget().Ignore(); }

 private:
  Task<> CreateWidget();

  CharmsAssetsPreloadCommand& _preload = Inject<CharmsAssetsPreloadCommand>();
  CharmsMainAssetDownloadManager& _assets = Inject<CharmsMainAssetDownloadManager>();
};

}  // namespace qs::charms
