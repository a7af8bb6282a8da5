#pragma once

#include <memory>

#include "api/shared/forward.h"
#include "base/promise.h"
#include "base/seq.h"

namespace qs::collectables {

// The cards of the album, and the boxes that they come in.
class ICollectablesAlbumCardsModel {
 public:
  virtual ~ICollectablesAlbumCardsModel() = default;

  // Records boxes that the backend has already granted.
  virtual void SynchroniseBoxes(Seq<std::shared_ptr<api::shared::ICollectablesBoxAward>> awards) = 0;
  // Fetches the album's boxes again.
  virtual std::shared_ptr<IPromise<>> GetBoxes() = 0;
};

}  // namespace qs::collectables
