/*
 * Connects the planet shop's view with the models for the shop, the gem wallet, rewards and
 * completed constellations. Buying, showing rewards and refreshing the orbs are tasks, so a second
 * purchase can start while an earlier one is still under way. What such overlapping purchases
 * share is kept in the members at the end of the class: the planets still being bought, whether
 * anything was bought, and the gems held back for the completion popup. Changes of the gem balance
 * go straight on to the cards in the view.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <set>

#include "base/container.h"
#include "base/task.h"
#include "client/features/starscapes/commands/starscapes_commands.h"
#include "client/features/starscapes/shop/ui/starscapes_planet_shop_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/payload.h"

namespace qs::app {
// Declarations are enough here, because the class keeps plain references to these types. Code that
// calls their methods has to include their headers.
class IRestartManager;
class IServerTimeProvider;
class IUIStateModel;
}  // namespace qs::app
namespace qs::audio {
class IAudioManager;
}
namespace qs::effects {
class ICollectionAnimationModel;
}
namespace qs::errors {
class IErrorReporter;
}
namespace qs::rewards {
class IUncollectedRewardsCollectionHelper;
class IUncollectedRewardsModel;
}  // namespace qs::rewards
namespace qs::seasons {
class IOpenSeasonsViewCommand;
}
namespace qs::shop {
class IOpenShopCommands;
}
namespace qs::wallet {
class IGemWalletModel;
}

namespace qs::starscapes {

class StarscapesCompleteConstellationModel;
class StarscapesShopModel;

// Sells planets, several at a time if the player is quick. When the star is complete, the player is led on.
class StarscapesPlanetShopPresenter final : public views::BaseClosablePresenter<StarscapesPlanetShopView>,
                                            public views::PayloadKeeper<PlanetShopPayload> {
 public:
  void Initialize() override;
  void Dispose() override;

 protected:
  void OnBackButtonPressed() override;

 private:
  void LoadPlanets();
  // Passes on the whole balance, not the difference, so the cards can compare it with their prices
  // directly.
  void OnGemsChanged(std::int64_t balance) { View().UpdatePlanets(balance); }

  void OnPurchaseClicked(std::shared_ptr<Planet> planet);
  bool IsOver() const;
  // Takes the pointer by value, so the task shares ownership of the planet and doesn't depend on
  // the caller's copy.
  Task<> Buy(std::shared_ptr<Planet> planet);
  void WithholdGemsOfConstellation(const Planet& lastPlanet);
  Task<> ShowRewards(RewardList rewards, std::shared_ptr<Planet> planet);
  Task<> RefreshOrbs();
  void FinishPurchases();

  // To the popup for a completed constellation, or back to the map.
  void Leave();
  void OpenGemShop();
  void OpenSeasons();

  // These references are bound when the presenter is constructed and can't be bound again, so the
  // objects behind them have to outlive it.
  app::IRestartManager& _restarts = Inject<app::IRestartManager>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  audio::IAudioManager& _audio = Inject<audio::IAudioManager>();
  effects::ICollectionAnimationModel& _flights = Inject<effects::ICollectionAnimationModel>();
  errors::IErrorReporter& _errors = Inject<errors::IErrorReporter>();
  rewards::IUncollectedRewardsCollectionHelper& _collection = Inject<rewards::IUncollectedRewardsCollectionHelper>();
  rewards::IUncollectedRewardsModel& _uncollectedRewards = Inject<rewards::IUncollectedRewardsModel>();
  seasons::IOpenSeasonsViewCommand& _openSeasons = Inject<seasons::IOpenSeasonsViewCommand>();
  shop::IOpenShopCommands& _openShop = Inject<shop::IOpenShopCommands>();
  wallet::IGemWalletModel& _gems = Inject<wallet::IGemWalletModel>();
  StarscapesCompleteConstellationModel& _completion = Inject<StarscapesCompleteConstellationModel>();
  StarscapesShopModel& _shop = Inject<StarscapesShopModel>();
  StarscapesV2AnalyticsModel& _analytics = Inject<StarscapesV2AnalyticsModel>();
  OpenStarscapesSectorCommand& _openSector = Inject<OpenStarscapesSectorCommand>();
  ShowCompleteConstellationPopupCommand& _showCompletion = Inject<ShowCompleteConstellationPopupCommand>();
  ShowTemporalConstellationCommand& _openConstellation = Inject<ShowTemporalConstellationCommand>();

  std::shared_ptr<Star> _star;
  std::shared_ptr<Constellation> _constellation;   // null if the shop could not be loaded
  // Ordered by pointer, so the same object enters once however often it is inserted, while two
  // objects for one planet would count as two.
  std::set<std::shared_ptr<Planet>> _beingBought;  // until their cards have shown it
  bool _hasBought = false;                         // since the buttons were last on
  // The pointer hides the type but still runs the right deleter, so the hold ends when the last
  // copy is reset or destroyed with the presenter.
  std::shared_ptr<void> _withheldGems;             // of the completed constellation, until its popup opens
};

}  // namespace qs::starscapes
