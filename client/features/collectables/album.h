/*
 * Describes an album of cards as read-only interfaces, so that users need not know the classes
 * behind them. An album leads to its sets, a set to its items and special reward. Boxes and
 * wildcards hang on the album itself, and each has an event that tells when to read them again.
 */
#pragma once

#include <memory>

#include "api/collectables/forward.h"
#include "base/event.h"
#include "base/seq.h"

namespace qs::collectables {

// A type of its own, apart from api::collectables::ItemState. Being scoped, neither converts to
// the other without a cast.
enum class ItemState { Uncollected, Collected, Shown, Collecting };

// A card.
class IItem {
 public:
  virtual ~IItem() = default;
  virtual ItemState State() const = 0;
};

class ISpecialReward {
 public:
  virtual ~ISpecialReward() = default;
  virtual bool IsAvailable() const = 0;  // true if its set is the jackpot set
};

class ISet {
 public:
  virtual ~ISet() = default;
  virtual int Id() const = 0;
  virtual Seq<std::shared_ptr<IItem>> Items() const = 0;
  virtual bool IsCompleted() const = 0;
  virtual std::shared_ptr<ISpecialReward> SpecialReward() const = 0;
};

class IBoxTier {
 public:
  virtual ~IBoxTier() = default;
  virtual int Id() const = 0;
};

// How many unopened boxes of one tier the player has.
class IBoxTierCount {
 public:
  virtual ~IBoxTierCount() = default;
  virtual int Count() const = 0;
};

class IAlbum {
 public:
  virtual ~IAlbum() = default;

  // Carries no data, so a handler has to call UnopenedBoxes() for the new counts.
  Event<> UnopenedBoxesUpdated;
  Event<> WildcardsUpdated;

  virtual int Id() const = 0;
  virtual Seq<std::shared_ptr<IBoxTierCount>> UnopenedBoxes() const = 0;
  virtual Seq<std::shared_ptr<api::collectables::IUnopenedWildcard>> Wildcards() const = 0;
  virtual Seq<std::shared_ptr<ISet>> Sets() const = 0;
  virtual Seq<std::shared_ptr<IBoxTier>> BoxTiers() const = 0;
};

}  // namespace qs::collectables
