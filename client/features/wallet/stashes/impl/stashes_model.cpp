/*
 * Merges each answer of the backend into the list of stashes and raises the model's event once,
 * after those of the stashes.
 */
#include "client/features/wallet/stashes/impl/stashes_model.h"

#include <algorithm>

#include "api/stashes/client.h"

namespace qs::wallet {

Task<> StashesModel::GetStatus() {
  const auto answer = co_await _api.StashesStatus();
  for (const auto& each : answer->Stashes) Update(*each);
  Updated();
}

void StashesModel::Update(const api::stashes::IStash& reported) {
  const auto known = std::ranges::find(_stashes, reported.Id, &Stash::Id);
  // A known stash keeps its object, so pointers and subscriptions to it stay valid.
  const auto stash = known != _stashes.end() ? *known : _stashes.emplace_back(std::make_shared<Stash>());
  stash->Id = reported.Id;
  // Has to come before CurrentAmount is overwritten: reports of 3 and then 5 give 3 > 5.
  stash->PreviousAmount = stash->CurrentAmount;
  stash->CurrentAmount = reported.CurrentSourceAmount;
  stash->MaxAmount = reported.MaxSourceAmount;
  stash->Rewards = reported.Reward ? reported.Reward->Rewards : decltype(stash->Rewards)();
  stash->Updated();
}

}  // namespace qs::wallet
