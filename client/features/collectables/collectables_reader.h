#pragma once

#include <memory>

#include "base/seq.h"

namespace qs::collectables {

class IAlbum;

class ISeason {
 public:
  virtual ~ISeason() = default;
  virtual int Id() const = 0;  // -1 until the backend has sent a season
};

// The read side of the store that holds the player's cards.
class ICollectablesReader {
 public:
  virtual ~ICollectablesReader() = default;
  virtual const ISeason& Season() const = 0;
  virtual Seq<std::shared_ptr<IAlbum>> Albums() const = 0;
};

}  // namespace qs::collectables
