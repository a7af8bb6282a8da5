/*
 * Checks that the factory fills banners from notifications and that it picks the right template
 * from the asset bundles. Each test grows a template in code, hands it to the factory together
 * with a notification, and reads the texts, images or gradient of the banner that comes back. The
 * fixture's constructor prepares what those results depend on: the text formats, and the fake
 * bundles from which the last test loads.
 */
#include "client/features/notifications/notification_factory.h"

#include <gmock/gmock.h>

#include "api/init/records.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/jackpots/testing/fake_jackpot_tier.h"
#include "client/features/notifications/notification_properties.h"
#include "client/features/notifications/notifications.h"
#include "client/gui/views/testing/fake_orientation_manager.h"
#include "client/gui/views/testing/view_stage.h"

namespace qs::notifications {
namespace {

using testing::ElementsAre;

using Tier = jackpots::FakeJackpotTier;

class NotificationFactoryTest : public testing::Test {
 protected:
  // The formats must be known before a test makes a banner, because the expected texts are built
  // from them: "{0} won" with the profile name Ada gives "Ada won".
  NotificationFactoryTest() {
    utils::ApplicationFacade::Initialize(
        {.LocalizationManager = localisation::MakeTexts({{"COMPONENT:DIGIT_FORMATTING_THOUSAND_SEPERATOR", "{0:N0}"},
                                                         {"NOTIFICATIONS:JACKPOT_WINNER", "{0} won"},
                                                         {"NOTIFICATIONS:JACKPOT_GAME", "in {0}"},
                                                         {"ZARNEL_BOOSTS:NOTIFICATION_DESCRIPTION", "{0}% more"}})});
    // Members are initialized before this body runs, so `bundles` is set here. The tests fill and
    // query this same object, which makes their entries the ones that the factory loads.
    stage.Container().Instance(bundles).As<assets::IAssetBundlesProviderModel>().Override();
    stage.Container().Bind<NotificationFactory>();
  }

  NotificationFactory& Factory() { return stage.Container().Get<NotificationFactory>(); }
  // A win in a fixed game by a fixed player. Without an argument it has no tier, which the factory
  // must accept too. The value needs two separators, so "1,234,000" shows that grouping repeats.
  static std::shared_ptr<JackpotWinNotification> Win(std::shared_ptr<Tier> tier = nullptr) {
    auto game = std::make_shared<api::init::GameTileConfiguration>();
    game->DisplayName = "Moon Mine";
    game->Theme = "night";
    const jackpots::WinInfoNotification win{.Tier = std::move(tier), .ProfileName = "Ada", .Value = 1'234'000};
    return Make<JackpotWinNotification>(std::make_shared<jackpots::WinInfoNotification>(win), game);
  }

  views::ViewStage stage;
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> bundles = Make<assets::FakeAssetBundlesProviderModel>();
};

TEST_F(NotificationFactoryTest, WritesWhoWonWhatAndWhere) {
  const auto original = GrowTemplate<NotificationBaseJackpotWinProperties>(Growth::Minimal);
  auto& banner = *Factory().CreateJackpotWinNotification(*Win(), original->Get<NotificationBaseJackpotWinProperties>());
  // The new banner hangs under no parent, so placing it in the scene is up to the caller.
  EXPECT_FALSE(banner.Owner().Parent());
  EXPECT_EQ(stage.TextOf(banner, "UserNameText"), "Ada won");
  EXPECT_EQ(stage.TextOf(banner, "JackpotValueText"), "1,234,000");
  EXPECT_EQ(stage.TextOf(banner, "GameNameText"), "in Moon Mine");
  // The exception for a null template names the game and its theme, both taken from the
  // notification that Win() made.
  EXPECT_THAT([&] { Factory().CreateJackpotWinNotification(*Win(), nullptr); },
              testing::ThrowsMessage<MissingReferenceException>(
                  "Notification template is null for Moon Mine with theme night"));
}

TEST_F(NotificationFactoryTest, ShowsTheArtOfATierOnlyWhereThereIsAny) {
  using Properties = NotificationJackpotWinWithTierProperties;
  const auto original = GrowTemplate<Properties>();
  const auto& art = *original->Get<Properties>()->TierTypeConfiguration;
  // Three cases: a tier that has art, a tier whose name has none, and no tier at all. Only the
  // first may change the images and the gradient; the other two must still give a banner with its
  // texts.
  for (const auto& tier : {std::make_shared<Tier>("Grand"), std::make_shared<Tier>("odd"), std::shared_ptr<Tier>()}) {
    const bool isKnown = tier && tier->Name() == "Grand";
    auto& banner = dynamic_cast<Properties&>(
        *Factory().CreateJackpotWinWithTierNotification(*Win(tier), *original->Get<Properties>()));
    EXPECT_EQ(stage.TextOf(banner.UserNameText), "Ada won");
    ASSERT_EQ(banner.TierTypeImages.size(), 2u);
    for (const auto& image : banner.TierTypeImages) {
      // Comparing with isKnown checks both directions: both images show the Grand sprite for that
      // tier, and are inactive without that sprite otherwise.
      EXPECT_EQ(image->Owner().IsActive(), isKnown);
      EXPECT_EQ(image->GetSprite() == art.GrandTierType.Get(), isKnown);
    }
    EXPECT_EQ(banner.JackpotValueText->GetGradient() == art.GrandTierTypeTextStyle->ColorGradient.Get(), isKnown);
  }
}

TEST_F(NotificationFactoryTest, WritesAmountsInFullAndBoostsInPerCent) {
  const auto boosted = GrowTemplate<BoostedZarnelNotificationProperties>();
  const auto boost = Make<BoostedZarnelNotification>();
  boost->ZarnelAmount = 50'000;
  // The shares test the rounding. 0.125 must keep its half per cent, while 1.1 - 1 is
  // 0.10000000000000009 as a double and must still read "10%", without the stray digits.
  for (const auto& [share, text] : {std::pair{0.25, "25% more"}, {0.125, "12.5% more"}, {1.1 - 1, "10% more"}}) {
    boost->Percentage = share;
    auto& banner =
        *Factory().CreateBoostedZarnelNotification(*boost, *boosted->Get<BoostedZarnelNotificationProperties>());
    EXPECT_EQ(stage.TextOf(banner, "BoostPercentage"), text);
    EXPECT_EQ(stage.TextOf(banner, "ZarnelAmount"), "50,000");
  }

  const auto crash = GrowTemplate<CrashGameWinNotificationProperties>();
  const auto& original = *crash->Get<CrashGameWinNotificationProperties>();
  const auto win = Make<CrashGameWinNotification>();
  // More than 32 bits can hold, so an amount that was narrowed on its way to the text would show
  // here.
  win->WinAmount = 5'000'000'000;
  EXPECT_EQ(stage.TextOf(*Factory().CreateCrashGameWinNotification(*win, original), "WinAmount"), "5,000,000,000");
  // The method takes a notification of another type at compile time, and refuses it with an
  // exception at run time.
  EXPECT_THROW(Factory().CreateCrashGameWinNotification(*boost, original), InvalidCastException);
}

TEST_F(NotificationFactoryTest, DownloadsTheTemplateForTheOrientation) {
  const auto load = [&](const NotificationDefinition& definition) {
    return Factory().LoadNotificationAsset<NotificationBaseProperties>(definition).Result();
  };
  auto& templates = bundles->Bundles["ftue_next_gen"];
  const std::string name = "Component_Notification_MilestoneReached_NG";
  // Both layouts lie in the bundle under the same name, and the one for portrait has a suffix.
  for (const std::string& each : {name, name + "_Portrait"})
    templates[each] = GrowTemplate<NotificationBaseProperties>();
  bundles->Bundles["b"]["Plain"] = GrowTemplate<NotificationBaseProperties>();

  const auto loaded = load(NotificationDefinitions::FtueNextGenFirstMilestoneCompleted);
  // The loaded properties belong to the template itself, not to a copy of it.
  EXPECT_EQ(&loaded->Owner(), templates[name].get());
  templates.erase(name);
  EXPECT_TRUE(loaded->CloseButton);  // nothing else keeps the template alive
  // The same definition now gives the other template, so the orientation is read at each load and
  // not once.
  stage.Orientation().Portrait = true;
  EXPECT_EQ(&load(NotificationDefinitions::FtueNextGenFirstMilestoneCompleted)->Owner(),
            templates[name + "_Portrait"].get());
  // The provider is asked for the bundle's full path, while the fake files its contents under the
  // last part, "ftue_next_gen".
  EXPECT_THAT(bundles->Requested, ElementsAre("ftue/ftue_next_gen", "ftue/ftue_next_gen"));
  // An asset that is not in its bundle throws, but one that is there without the wanted component
  // gives null, so callers have to check the result.
  EXPECT_THROW(load({"Missing", "", "b", "g"}), IoException);
  EXPECT_FALSE(Factory().LoadNotificationAsset<CrashGameWinNotificationProperties>("Plain", "b", "g").Result());
}

}  // namespace
}  // namespace qs::notifications
