/*
 * Declares the model behind fetching boxes, opening them and trading; it keeps no state of its own
 * and works on the injected CollectablesManager.
 */
#pragma once

#include "base/container.h"
#include "client/features/collectables/collectables_album_cards_model.h"

namespace qs::api::collectables {
class ICollectablesApi;
}
namespace qs::network {
class IDataRouterService;
}

namespace qs::collectables {

class CollectablesManager;

class CollectablesAlbumCardsModel final : public Object, public ICollectablesAlbumCardsModel {
 public:
  void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> awards) override;
  std::shared_ptr<IPromise<>> GetBoxes() override;
  Task<OpenedBoxesResult> OpenBox(int boxTierId) override;
  Task<OpenedBoxesResult> OpenBoxes(int boxTierId, int count) override;
  Task<std::vector<std::shared_ptr<api::shared::IUncollectedReward>>> Trade(int price) override;

 private:
  // The coroutine behind GetBoxes, kept apart because that method has to return a promise.
  Task<> FetchBoxes();

  api::collectables::ICollectablesApi& _api = Inject<api::collectables::ICollectablesApi>();
  // Needed by Trade, to pass on the player that comes with its response.
  network::IDataRouterService& _dataRouter = Inject<network::IDataRouterService>();
  CollectablesManager& _store = Inject<CollectablesManager>();
};

}  // namespace qs::collectables
