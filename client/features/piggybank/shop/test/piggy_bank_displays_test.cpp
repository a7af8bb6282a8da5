/*
 * Checks which template stands for a bank and level, and how a costume is put on a display. The
 * first test works on a grown asset, whose templates are named after their list and index, so a
 * name proves which entry was chosen. The second collects warnings, to tell a costume left out on
 * purpose from one that could not be worn.
 */
#include <gmock/gmock.h>

#include "api/piggy_banks/records.h"
#include "base/exception.h"
#include "client/features/piggybank/shop/piggy_bank_popup_template_source.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/stage.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;

TEST(PiggyBankDisplaysTest, HaveALookForEachLevel) {
  Stage stage;
  const auto looks = GrowData<PiggyBankPopupTemplateSource>();
  const struct {
    ContributionType Type;
    DisplayLevelType Level;
    const char* Look;
  } cases[] = {{ContributionType::Coins, DisplayLevelType::Level1, "_coinsTemplates0"},
               {ContributionType::Gems, DisplayLevelType::Level3, "_gemsTemplates2"},
               {ContributionType::Zarnel, DisplayLevelType::Level4, "_zarnelTemplates3"},
               {ContributionType::Zarnel, DisplayLevelType::Full, "_zarnelTemplates3"}};
  for (const auto& each : cases) EXPECT_EQ(looks->GetTemplate(each.Type, each.Level).Name(), each.Look);
  // Six templates, not the usual four, show that Full follows the length of the list.
  EXPECT_EQ(PiggyBankPopupTemplateSource::MapDisplayLevelToIndex(DisplayLevelType::Full, 6), 5u);
  // The empty braces give the level 0, which is valid, so the type alone causes the exception.
  EXPECT_THROW(looks->GetTemplate(ContributionType::Unknown, {}), ArgumentOutOfRangeException);
  EXPECT_THROW(looks->GetTemplate(ContributionType::Coins, DisplayLevelType(7)), ArgumentOutOfRangeException);
}

TEST(PiggyBankDisplaysTest, WearACostumeIfTheyCan) {
  Stage stage;
  const LogLines warnings{LogLevel::Warn};
  const auto costume = Make<GameObject>("Crown");
  auto& piggy = stage.Open<ZarnelPiggyBankCostumeContainer>();
  // A null costume is no error: nothing is added and nothing is logged.
  ZarnelPiggyBankCostumeContainer::Dress(piggy.Owner(), nullptr);
  EXPECT_EQ(piggy.CostumeContainer->ChildCount(), 0);
  ZarnelPiggyBankCostumeContainer::Dress(piggy.Owner(), costume.get());
  EXPECT_EQ(piggy.CostumeContainer->Child(0).Name(), "Crown");
  EXPECT_THAT(warnings(), testing::IsEmpty());

  // The inner container has no costume component of its own, so dressing it logs a warning
  // instead.
  ZarnelPiggyBankCostumeContainer::Dress(*piggy.CostumeContainer, costume.get());
  EXPECT_THAT(warnings(), testing::ElementsAre(testing::HasSubstr("which doesn't support it")));
}

}  // namespace
}  // namespace qs::piggybank
