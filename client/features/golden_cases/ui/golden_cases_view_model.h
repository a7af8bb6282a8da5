#pragma once

#include <algorithm>
#include <memory>

#include "client/features/golden_cases/impl/golden_cases_board.h"
#include "client/features/golden_cases/impl/golden_cases_payload.h"

namespace qs::golden_cases {

// What the screen is doing. It decides which parts are shown.
enum class GoldenCaseViewState {
  None,
  PurchaseFirst,  // the first stage can be bought
  Shuffle,
  PickFirst,
  Open,  // a case is picked
  ReadyForCollection,
  RefillAfterRegularWin,
  PurchaseRepeat,  // a further stage can be bought
  PickRepeat,
  RefillAfterJackpot,
  RewardReveal,
  Expired,
};

// What the screen shows.
struct GoldenCasesViewModel {
  GoldenCasesDto GoldenCasesData;
  std::shared_ptr<payments::StoreProduct> Product;  // null if the stage is not on sale

  int CurrentStage() const { return GoldenCasesData.CurrentStage; }
  bool IsInFirstStage() const { return CurrentStage() == 1; }
  // Every board has one.
  const GoldenCaseItemDto& JackpotCase() const {
    return *std::ranges::find(GoldenCasesData.Cases, true, &GoldenCaseItemDto::IsPremium);
  }
};

}  // namespace qs::golden_cases
