/*
 * Declares the rewards feature's way into collectables: an ICardCollection whose methods hand over
 * to injected models, with Initialize as the place where it subscribes to availability.
 */
#pragma once

#include "base/container.h"
#include "client/core/wiring/model.h"
#include "client/features/rewards/card_collection.h"

namespace qs::collectables {

class CollectablesAnalyticsModel;
class ICollectablesAlbumCardsModel;
class ICollectablesModel;
class ICollectablesWildCardsRewardsModel;

// Gives what rewards bring to the models that keep it.
class CardCollection final : public Model, public rewards::ICardCollection {
 public:
  void Initialize() override;

  bool IsAvailable() const override;
  // Gives 0 when there is no current album, so a caller cannot tell that from an album without
  // boxes.
  int CountUnopenedBoxes() const override;
  void AddBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> boxes) override;
  void RefreshBoxes() override;
  void AddWildCards(Seq<std::shared_ptr<api::shared::ICollectablesBoxReward>> wildCards) override;
  void OpenHome() override;
  void OnHomeButtonClickedInReveal() override;

 private:
  // Kept for OpenHome, which looks up its command on each call.
  Container& _container = Inject<Container>();
  ICollectablesModel& _collectables = Inject<ICollectablesModel>();
  ICollectablesAlbumCardsModel& _albumCards = Inject<ICollectablesAlbumCardsModel>();
  ICollectablesWildCardsRewardsModel& _wildCards = Inject<ICollectablesWildCardsRewardsModel>();
  CollectablesAnalyticsModel& _analytics = Inject<CollectablesAnalyticsModel>();
};

}  // namespace qs::collectables
