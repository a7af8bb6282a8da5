/*
 * Finds the template that shows a bank at its current fill level. The contribution type selects
 * one of three lists, then MapDisplayLevelToIndex turns the level into a place in that list.
 * Values that match no case end in an exception, not in a default look.
 */
#include "client/features/piggybank/shop/piggy_bank_popup_template_source.h"

#include "api/piggy_banks/records.h"
#include "base/exception.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"
#include "engine/assets/skeleton_rule.h"

namespace qs::piggybank {
namespace {

constexpr int kLevels = 4;

// Gives a grown asset four templates in each list, one for each numbered level; those for Zarnel
// are made with the component that a costume needs.
const bool kHasEachLevel =
    AmendSkeleton<PiggyBankPopupTemplateSource>("_coinsTemplates", {.Count = kLevels}) &&
    AmendSkeleton<PiggyBankPopupTemplateSource>("_gemsTemplates", {.Count = kLevels}) &&
    AmendSkeleton<PiggyBankPopupTemplateSource>(
        "_zarnelTemplates", {.Make = &ComponentType::Of<ZarnelPiggyBankCostumeContainer>(), .Count = kLevels});

}  // namespace

const GameObject& PiggyBankPopupTemplateSource::GetTemplate(api::piggy_banks::ContributionType contributionType,
                                                            DisplayLevelType displayLevel) const {
  using api::piggy_banks::ContributionType;
  const auto find = [displayLevel](const Templates& templates) -> const GameObject& {
    return templates[MapDisplayLevelToIndex(displayLevel, templates.size())].Original();
  };
  switch (contributionType) {
    case ContributionType::Coins:
      return find(Coins);
    case ContributionType::Gems:
      return find(Gems);
    case ContributionType::Zarnel:
      return find(Zarnel);
    default:
      throw ArgumentOutOfRangeException("contributionType");
  }
}

std::size_t PiggyBankPopupTemplateSource::MapDisplayLevelToIndex(DisplayLevelType displayLevel,
                                                                 std::size_t templateCount) {
  switch (displayLevel) {
    case DisplayLevelType::Level1:
    case DisplayLevelType::Level2:
    case DisplayLevelType::Level3:
    case DisplayLevelType::Level4:
      // The enumerator's value is the index, so Level3 takes entry 2. The count is not consulted
      // here, so a list needs an entry for each numbered level in use.
      return static_cast<std::size_t>(displayLevel);
    case DisplayLevelType::Full:
      // Follows the length of the list: four templates give 3, the same look as Level4, but six
      // give 5. The list must not be empty, as the subtraction is unsigned.
      return templateCount - 1;
  }
  throw ArgumentOutOfRangeException("displayLevel");
}

}  // namespace qs::piggybank
