#pragma once

#include <memory>
#include <string>

namespace qs::payments {
class StoreProduct;
}

namespace qs::golden_cases {

// Where the screen starts.
enum class GoldenCasesResumptionState {
  None,
  CaseSelection,  // the stage is paid for
  RewardReveal,   // a prize is won but not claimed
};

// The payload of the golden cases screen.
struct GoldenCasesPayload {
  std::shared_ptr<payments::StoreProduct> Product;  // buys the stage; null if it is not on sale
  GoldenCasesResumptionState ResumptionState = GoldenCasesResumptionState::None;
  std::string Location;  // where the player comes from, for the analytics
};

}  // namespace qs::golden_cases
