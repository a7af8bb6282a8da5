/*
 * Sends the player's box and trade requests for an album and shapes the responses for the callers.
 * Each request goes through SendForAlbum, which supplies the album id to the lambda, so no method
 * takes one as a parameter. Awarded boxes need no request and go straight into the store.
 */
#include "client/features/collectables/impl/collectables_album_cards_model.h"

#include "api/collectables/client.h"
#include "api/shared/records.h"
#include "base/promise_bridge.h"
#include "client/core/network/data_router.h"
#include "client/features/collectables/impl/album_request.h"

namespace qs::collectables {

using api::collectables::TradeRequest;
using api::shared::IPlayer;

void CollectablesAlbumCardsModel::SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> awards) {
  for (const auto& award : awards) _store.Update(*award);
}

// Wraps the coroutine, because the interface offers this call as a promise.
std::shared_ptr<IPromise<>> CollectablesAlbumCardsModel::GetBoxes() { return ToPromise(FetchBoxes()); }

Task<> CollectablesAlbumCardsModel::FetchBoxes() {
  co_await SendForAlbum(_store, [this](int albumId) { return _api.GetBoxes(albumId); });
}

Task<OpenedBoxesResult> CollectablesAlbumCardsModel::OpenBox(int boxTierId) {
  const auto opened =
      co_await SendForAlbum(_store, [this, boxTierId](int albumId) { return _api.OpenBox(albumId, boxTierId); });
  co_return OpenedBoxesResult{.ItemStateUpdates = opened->ItemStateUpdates,
                              .DuplicateBalance = opened->DuplicateBalance};
}

Task<OpenedBoxesResult> CollectablesAlbumCardsModel::OpenBoxes(int boxTierId, int count) {
  const auto opened = co_await SendForAlbum(
      _store, [this, boxTierId, count](int albumId) { return _api.OpenBoxes(albumId, boxTierId, count); });
  // The balance comes once for the whole request, while the updates come per box and are joined in
  // box order: boxes with 3 and 5 updates give 8.
  OpenedBoxesResult result{.DuplicateBalance = opened->DuplicateBalance};
  for (const auto& box : opened->Boxes) {
    result.ItemStateUpdates.insert(result.ItemStateUpdates.end(), box->ItemStateUpdates.begin(),
                                   box->ItemStateUpdates.end());
  }
  co_return result;
}

Task<std::vector<std::shared_ptr<api::shared::IUncollectedReward>>> CollectablesAlbumCardsModel::Trade(int price) {
  const auto traded = co_await SendForAlbum(
      _store, [this, price](int albumId) { return _api.Trade(albumId, TradeRequest{.TradePrice = price}); });
  // Trade returns just the rewards, so the player in the response would be lost if it were not
  // published here.
  _dataRouter.Publish<IPlayer>(traded->User);
  co_return traded->Rewarded;
}

}  // namespace qs::collectables
