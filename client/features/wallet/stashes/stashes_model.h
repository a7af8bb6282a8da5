#pragma once

#include <memory>
#include <vector>

#include "api/shared/forward.h"
#include "base/event.h"
#include "base/task.h"

namespace qs::wallet {

// A container of the backend that fills while the player earns a currency, and holds rewards.
struct Stash {
  Event<> Updated;

  int Id = 0;
  int PreviousAmount = 0;  // before the latest update
  int CurrentAmount = 0;
  int MaxAmount = 0;  // the stash is full then
  std::vector<std::shared_ptr<api::shared::IReward>> Rewards;
};

class IStashesModel {
 public:
  using StashList = std::vector<std::shared_ptr<Stash>>;

  virtual ~IStashesModel() = default;

  Event<> Updated;  // after each answer of the backend

  // In the order in which the backend first named them. A stash stays here when the backend no longer names it.
  virtual const StashList& Stashes() const = 0;
  // Asks the backend for all stashes.
  virtual Task<> GetStatus() = 0;
};

}  // namespace qs::wallet
