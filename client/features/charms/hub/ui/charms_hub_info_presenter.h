/*
 * Supplies the hub's charm details panel: it overrides the base presenter's hook that receives a
 * charm and adds the logo, the search for a game's art and the popup about uses. The services it
 * needs are injected as references when the object is built, so they have to be bound before that.
 * The tile templates come as a shared pointer instead, because they can be absent.
 */
#pragma once

#include <memory>

#include "client/features/charms/hub/ui/new_charm_info_view.h"
#include "client/features/charms/parts/charms_info_detail_presenter.h"

namespace qs::app {
class GameTileTemplateConfiguration;
class TileJackpotBarConfiguration;
}  // namespace qs::app
namespace qs::assets {
class IAssetBundlesService;
}
namespace qs::slots {
class IGameModel;
}
namespace qs::views {
class IQuellstarViewManager;
}

namespace qs::charms {

class CharmsIconsDownloadManager;

class CharmsHubInfoPresenter final : public CharmsInfoDetailPresenter<CharmsHubInfoView> {
 public:
  void Initialize() override;

 private:
  void ShowCharmInfo(std::shared_ptr<CharmData> charm) override;
  void ShowLogo(const CharmData& charm);
  std::shared_ptr<app::TileJackpotBarConfiguration> FindArtOfGame(int gameId) const;
  void OpenCharmUsagesInfoPopup();

  slots::IGameModel& _games = Inject<slots::IGameModel>();
  CharmsIconsDownloadManager& _icons = Inject<CharmsIconsDownloadManager>();
  assets::IAssetBundlesService& _bundles = Inject<assets::IAssetBundlesService>();
  views::IQuellstarViewManager& _viewManager = Inject<views::IQuellstarViewManager>();
  std::shared_ptr<app::GameTileTemplateConfiguration> _tiles;  // has the logos of the games; may be null
};

}  // namespace qs::charms
