/*
 * Checks the banners that the factory of the banner templates makes from notifications: their
 * texts, icon, balance, costume and dismissal, and the wipe effect's link to its material. The
 * fixture sets up the texts and grows the templates first, then a test hands over a notification
 * and looks at the banner on the stage's canvas. Banners about one bank take their figures from a
 * fake bank, whose previous and current state give the start and end of the count.
 */
#include <gmock/gmock.h>

#include <string>

#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/piggybank/shop/zarnel_piggy_bank_costume_container.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/piggybank/topbar/ui/piggy_bank_banner_templates.h"
#include "client/features/piggybank/topbar/ui/visual_wipe.h"
#include "engine/motion/animated_property.h"
#include "engine/testing/stage.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;

class PiggyBankBannersTest : public testing::Test {
 protected:
  PiggyBankBannersTest() {
    // The texts have to be in place before a banner is made. Each key has its own short text, so a
    // mixed-up header or description shows.
    utils::ApplicationFacade::Initialize({.LocalizationManager = localisation::MakeTexts({
                                              {"PIGLETS:NOTIFICATION_RESET_HEADER", "reset"},
                                              {"PIGLETS:NOTIFICATION_RESET_DESCRIPTION", "it holds more"},
                                              {"PIGLETS:NOTIFICATION_BONUS_REMINDER_HEADER", "bonus"},
                                              {"PIGLETS:NOTIFICATION_BONUS_REMINDER_DESCRIPTION", "it waits"},
                                              {"PIGLETS:NOTIFICATION_FULL_REMINDER_HEADER", "full"},
                                              {"PIGLETS:NOTIFICATION_FULL_REMINDER_DESCRIPTION", "break it"},
                                              {"PIGLETS:NOTIFICATION_THRESHOLD_LEVEL_HEADER", "grown"},
                                              {"PIGLETS:NOTIFICATION_THRESHOLD_FULL_HEADER", "this one is full"},
                                          })});
    _templates = GrowData<PiggyBankBannerTemplates>();
    // Prepares the original from which the zarnel banners are made, so each of them has a place to
    // hang a costume.
    _templates->Zarnel.Original().Owner().Add<ZarnelPiggyBankCostumeContainer>().CostumeContainer =
        &_templates->Zarnel.Original().Owner().AddChild("Costume");
  }

  notifications::NotificationBaseProperties* Create(const notifications::INotification& notification,
                                                    std::shared_ptr<GameObject> costume = nullptr) {
    return _templates->CreateFactory(_stage.Canvas(), std::move(costume))->CreateNotification(notification);
  }
  template <class Banner>
  Banner& CreateAs(const notifications::INotification& notification) {
    // Only for notifications that the factory knows, as the result is dereferenced unchecked. A
    // banner of another kind makes the cast throw.
    return dynamic_cast<Banner&>(*Create(notification));
  }

  Stage _stage;
  std::shared_ptr<PiggyBankBannerTemplates> _templates;
};

TEST_F(PiggyBankBannersTest, TellAboutAllBanks) {
  const auto texts = [this](const PiggyBankBaseNotification& notification) {
    auto& banner = CreateAs<PiggyBankNotificationGenericInfoView>(notification);
    return _stage.TextOf(banner.HeaderLabel) + ": " + _stage.TextOf(banner.InfoLabel);
  };
  EXPECT_EQ(texts(PiggyBankUpgradedNotification()), "reset: it holds more");
  EXPECT_EQ(texts(PiggyBankBonusNotification()), "bonus: it waits");
  EXPECT_EQ(texts(PiggyBankGenericFullNotification()), "full: break it");
}

TEST_F(PiggyBankBannersTest, CountUpWhatOneBankHolds) {
  FakePiggyBank bank(ContributionType::Gems, {.Balance = 1200});
  // The update makes 1200 the previous balance, and its level decides which of the gems icons is
  // shown.
  bank.Update({.Balance = 3000, .DisplayLevelType = DisplayLevelType::Level3});
  auto& banner =
      CreateAs<PiggyBankNotificationByContributionTypeView>(PiggyBankContributionTypeThresholdNotification(bank));
  EXPECT_EQ(_stage.TextOf(banner.HeaderLabel), "grown");
  EXPECT_EQ(banner.Icon->GetSprite(), banner.Icons->Gems->Level3.Get());
  // The count starts at the previous balance and reaches 3000 only after some time has passed.
  EXPECT_EQ(banner.Balance->CurrentBalance(), 1200);
  _stage.Wait(2);
  EXPECT_EQ(banner.Balance->CurrentBalance(), 3000);

  const PiggyBankContributionTypeSpecificFullNotification full(bank);
  // The header follows the kind of notification, as the bank is the same one as above.
  EXPECT_EQ(_stage.TextOf(CreateAs<PiggyBankNotificationByContributionTypeView>(full).HeaderLabel), "this one is full");
}

TEST_F(PiggyBankBannersTest, DressTheZarnelPiggy) {
  const FakePiggyBank bank(ContributionType::Zarnel);
  const PiggyBankContributionTypeSpecificFullNotification notification(bank);
  const auto worn = [&](std::shared_ptr<GameObject> costume) {
    // Looks at the container of the new banner, not of the original, so a costume left on the
    // template would not satisfy the check.
    const auto* container = Create(notification, std::move(costume))->Owner().Get<ZarnelPiggyBankCostumeContainer>();
    return container->CostumeContainer->Child(0).Name();
  };
  EXPECT_EQ(worn(Make<GameObject>("Pirate")), "Pirate");
  // Without a costume the banner wears the default one from the templates.
  EXPECT_EQ(worn(nullptr), _templates->DefaultZarnelCostume.Original().Name());
}

// The queue goes on with the next banner, so nothing of this one may stay.
TEST_F(PiggyBankBannersTest, RefuseWhatTheyDoNotKnow) {
  struct Other final : notifications::INotification {};
  // A notification of a foreign type gives null, while a known type about an unknown bank throws.
  EXPECT_EQ(Create(Other()), nullptr);
  const FakePiggyBank bank(ContributionType::Unknown);
  const int before = _stage.Canvas().ChildCount();
  EXPECT_THROW(Create(PiggyBankContributionTypeThresholdNotification(bank)), ArgumentOutOfRangeException);
  // By the time the bank is refused, a banner may already hang on the canvas; the unchanged number
  // of children shows that none is left behind.
  EXPECT_EQ(_stage.Canvas().ChildCount(), before);
}

TEST_F(PiggyBankBannersTest, LeaveWhenThePlayerTouchesSomethingElse) {
  auto* banner = Create(PiggyBankBonusNotification());
  int dismissals = 0;
  banner->DismissTrigger += [&] { ++dismissals; };
  _stage.Step();
  // The tap lands away from the banner, and a single tap must raise the trigger exactly once.
  _stage.TapAt({1, 1});
  EXPECT_EQ(dismissals, 1);
}

TEST(VisualWipeTest, TellsTheShaderHowFarTheAnimationIs) {
  Stage stage;
  auto& wipe = stage.Canvas().AddChild("Wipe").Add<VisualWipe>();
  wipe.WipeMaterial = Make<Material>("Wipe");
  // Sets the value by its property name, as an animation does. Only the first of the four numbers
  // matters for this single float, and the material has it after the next step.
  AnimatedProperty(wipe.Owner(), "VisualWipe.RampPosition").Set({0.5f, 0, 0, 0});
  stage.Step();
  EXPECT_EQ(wipe.WipeMaterial->GetFloat("_RampPosition"), 0.5f);
}

}  // namespace
}  // namespace qs::piggybank
