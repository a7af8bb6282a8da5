#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "api/collectables/forward.h"
#include "api/shared/forward.h"
#include "base/promise.h"
#include "base/seq.h"
#include "base/task.h"

namespace qs::collectables {

// What the opened boxes held, box by box.
struct OpenedBoxesResult {
  std::vector<std::shared_ptr<api::collectables::IItemStateUpdate>> ItemStateUpdates;
  std::int64_t DuplicateBalance = 0;
};

// The cards of the current album, and the boxes that they come in. The album is up to date before a call returns. Every
// request fails if there is no album.
class ICollectablesAlbumCardsModel {
 public:
  virtual ~ICollectablesAlbumCardsModel() = default;
  // Records boxes that the backend has already granted.
  virtual void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> awards) = 0;
  // Fetches the album's boxes again.
  virtual std::shared_ptr<IPromise<>> GetBoxes() = 0;

  virtual Task<OpenedBoxesResult> OpenBox(int boxTierId) = 0;
  virtual Task<OpenedBoxesResult> OpenBoxes(int boxTierId, int count) = 0;
  // Spends duplicate points. Returns what the player got for them.
  virtual Task<std::vector<std::shared_ptr<api::shared::IUncollectedReward>>> Trade(int price) = 0;
};

}  // namespace qs::collectables
