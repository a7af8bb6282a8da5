#pragma once

#include <cstdint>

#include "client/gui/widgets/localizable.h"

namespace qs::piggybank {

// Tells below a reward how the player's stamps have increased it.
class PiggyBankPurchaseCompleteRewardView final : public Component {
 public:
  Ref<widgets::Localizable> Description{"_description"};
  Ref<GameObject> DescriptionContainer{"_descriptionContainer"};

  // Hides the description if the multiplier is not positive.
  void SetRewardMultiplier(std::int64_t multiplier);
  void SetDefaultDescription();
  void SetDisabledDescription();

 private:
  void Describe(std::string key, std::vector<FormatArgument> arguments = {});
};

}  // namespace qs::piggybank
