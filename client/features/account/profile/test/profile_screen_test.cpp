/*
 * Tests the profile screen through its view. The fixture puts fakes of the neighbouring models
 * into a view stage; the tests open the screen, tap buttons, press the back key and read texts and
 * active flags. Data reaches the screen through the fakes' properties, and its requests are read
 * from the lists and promises the fakes keep. Further tests cover the top bar widget alone, the
 * whole client with a scripted backend, and a layout component in a template.
 */
#include <gmock/gmock.h>

#include "api/bonuses/records.h"
#include "api/shared/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/analytics/qs_analytics_model.h"
#include "client/core/analytics/testing/recording_analytics.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/assets/testing/fake_cached_texture.h"
#include "client/core/assets/texture_download_model.h"
#include "client/core/errors/testing/recording_error_reporter.h"
#include "client/core/localisation/testing/texts.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/features/account/login_to_social_accounts_command.h"
#include "client/features/account/profile/ui/profile_presenter.h"
#include "client/features/account/profile/ui/profile_top_bar_widget.h"
#include "client/features/account/settings/settings_view.h"
#include "client/features/account/sign_in/popup_view_models.h"
#include "client/features/account/social_icon_model.h"
#include "client/features/account/testing/fake_player_profile_stats_model.h"
#include "client/features/account/testing/fake_social_sign_in_model.h"
#include "client/features/bonuses/bonus_model.h"
#include "client/features/rewards/tiers/testing/fake_tier_rewards_model.h"
#include "client/features/seasons/testing/fake_season_assets.h"
#include "client/features/seasons/testing/fake_season_model.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"
#include "engine/assets/assets.h"
#include "engine/graphics/texture.h"
#include "engine/scene/scene.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::account {
namespace {

using app::UIState;
using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;

// Called by the fake methods that these tests do not expect to be used. The throw makes such a
// call visible, and noreturn lets those methods do without a return value.
[[noreturn]] void NobodyAsks() { throw InvalidOperationException("nobody asks"); }

// These two give the shared fakes the Object base that the local ones have as well.
struct SocialAccounts final : Object, FakeSocialSignInModel {};
struct Tiers final : Object, rewards::FakeTierRewardsModel {};

// The neighbours of the profile screen, and what it asked them for.
struct Around final : Object,
                      ISocialIconModel,
                      analytics::IQsAnalyticsModel,
                      assets::ITextureDownloadModel,
                      bonuses::IBonusModel,
                      seasons::FakeSeasonModel,
                      seasons::FakeSeasonAssets {
  using Interfaces = TypeList<ISocialIconModel, IQsAnalyticsModel, ITextureDownloadModel, IBonusModel, ISeasonModel,
                              ISeasonAssetsDownloadManager>;
  using Texture = assets::FakeCachedTexture;

  // GetBadgeSprite hands out this same sprite, so a test can compare the pointers.
  Around() { Badge = std::make_shared<Sprite>(); }

  std::vector<std::string> Logged;
  // The names are kept in the order of the calls, so a test can check what was reported and when.
  void LogProfileTabFromProfileShown() override { Logged.push_back("profile"); }
  void LogAchievementsShown() override { Logged.push_back("achievements"); }
  void LogSettingsShown() override { Logged.push_back("settings"); }
  void LogBadgeShown() override { Logged.push_back("badge"); }

  std::shared_ptr<Texture> Avatar;
  // Null until a test sets Avatar, which covers a player without a picture.
  std::shared_ptr<assets::ICachedTexture> UserAvatar() override { return Avatar; }
  std::string GetUserIconUrl(int, int) override { NobodyAsks(); }

  std::shared_ptr<IPromise<std::shared_ptr<qs::Texture>>> GetTexture(const std::string&) override { NobodyAsks(); }
  std::shared_ptr<assets::ICachedTexture> GetCachedTexture(const std::string& url) override {
    auto texture = Make<Texture>(std::make_shared<qs::Texture>(4, 4));
    // Notes the requested address on the texture; nothing is downloaded.
    texture->Address = url;
    return texture;
  }
  std::shared_ptr<assets::ICachedTexture> GetFreshCachedTexture(const std::string&) override { NobodyAsks(); }
  bool IsCachedTextureInUse(const std::string&) const override { NobodyAsks(); }

  // Held is null until a test provides a bonus, so by default the screen meets the case without
  // one.
  struct Stored final : bonuses::IClaimBonusWrapper {
    std::shared_ptr<api::bonuses::IBonus> Held;
    std::shared_ptr<api::bonuses::IBonus> Bonus() const override { return Held; }
    Task<> Collect() override { NobodyAsks(); }
  };
  const std::shared_ptr<Stored> SocialBonus = std::make_shared<Stored>();
  // Ignores its arguments and returns the same wrapper each time.
  std::shared_ptr<bonuses::IClaimBonusWrapper> WrapperOf(TypeKey, bonuses::BonusKindTest) override {
    return SocialBonus;
  }
  network::IDataRouterService& DataRouter() override { NobodyAsks(); }

  std::shared_ptr<const Sprite> GetBadgeSprite(const std::shared_ptr<rewards::RewardTier>& tier) const override {
    // Just the tier with index 0 has a picture; null for the others lets a test check that the
    // badge is hidden.
    return tier->TierIndex == 0 ? Badge : nullptr;
  }
};

struct SignIn final : Object, ILoginToSocialAccountsCommand {
  std::vector<AccountType> Types;
  std::shared_ptr<IPromise<std::shared_ptr<const SignInResponse>>> Execute(AccountType type) override {
    Types.push_back(type);
    // Never fulfilled, so a test sees the request alone, without an outcome.
    return Make<Promise<std::shared_ptr<const SignInResponse>>>();
  }
};

struct SignOut final : Object, ISignOutToSocialAccountsCommand {
  using Result = SignOutToSocialAccountsCommandResult;
  // The promise is made in advance and handed out by Execute, so the test decides when the
  // sign-out completes or fails.
  std::shared_ptr<Promise<Result>> Answer = Make<Promise<Result>>();
  std::shared_ptr<IPromise<Result>> Execute(AccountType) override { return Answer; }
};

// Derives description and picture from the id: badge 7 gets "For badge 7" and 7.png.
std::shared_ptr<api::shared::IBadge> BadgeOf(int id, std::string name) {
  auto badge = std::make_shared<api::shared::Badge>();
  badge->Id = id;
  badge->Name = std::move(name);
  badge->Description = "For badge " + std::to_string(id);
  badge->Url = std::to_string(id) + ".png";
  return badge;
}

std::shared_ptr<api::shared::ISeasonBadges> SeasonOf(std::string name, std::vector<int> badges) {
  auto season = std::make_shared<api::shared::SeasonBadges>();
  season->Name = std::move(name);
  season->Badges = std::move(badges);
  return season;
}

std::shared_ptr<api::user_profiles::UserProfile> MakeProfile() {
  using api::user_profiles::ZarnelSeasonStats;
  auto badges = std::make_shared<api::shared::Badges>();
  // Neither this order, 5, 7, 3, nor that of the season below is sorted, so a list by id cannot
  // come about by chance.
  badges->AccountBadges = {BadgeOf(5, "BADGE:FIVE"), BadgeOf(7, "Seven"), BadgeOf(3, "Three")};
  // Badge 4 is missing from the account's badges and Winter has none, which gives the badge test
  // its two gaps.
  badges->SeasonBadges = {SeasonOf("Autumn", {7, 3, 4, 5}), SeasonOf("Winter", {})};
  auto stats = std::make_shared<api::user_profiles::Stats>();
  // Five different numbers, so that a value in the wrong field is noticed.
  stats->AllTime = std::make_shared<ZarnelSeasonStats>(
      ZarnelSeasonStats{.Zarnel = 12345, .Spins = 6000, .JackpotWins = 7, .ZarnelBonusSpins = 8, .TierUpgrades = 9});
  auto profile = std::make_shared<api::user_profiles::UserProfile>();
  profile->ProfileName = "Ada";
  profile->Badges = std::move(badges);
  profile->Stats = std::move(stats);
  return profile;
}

// Registers the fakes in the stage's container before a screen is opened. Each test gets a new
// fixture, so lists and properties filled by one test do not reach the next.
class ProfileScreen : public testing::Test {
 protected:
  ProfileScreen() {
    // This is the one key with a text, so the badge named BADGE:FIVE must appear translated, while
    // Seven and Three appear as they are.
    utils::ApplicationFacade::Instance().LocalizationManager = localisation::MakeTexts({{"BADGE:FIVE", "Five alive"}});
    Container& container = _stage.Container();
    // Registers one object for the six interfaces in its list, so what the screen asks of these
    // neighbours ends up in one place.
    container.Instance(_around).AsAllInterfaces();
    container.Instance(_profile).As<IPlayerProfileStatsModel>();
    container.Instance(_accounts).As<ISocialSignInModel>();
    container.Instance(_tiers).As<rewards::ITierRewardsModel>();
    container.Instance(_signIn).As<ILoginToSocialAccountsCommand>();
    container.Instance(_signOut).As<ISignOutToSocialAccountsCommand>();
    container.Instance(_events).As<analytics::IAnalyticsEventService, analytics::IAnalyticsSender>();
    // This class and the command factory are bound as they are, without a fake.
    container.Bind<SocialSignInAnalyticsModel>();
    container.Bind<views::CommandFactory>();
    _stage.Presenters().Bind<ProfileView, ProfilePresenter>();
  }

  ProfileView& Open(views::OpenOptions options = {}) {
    return _stage.OpenView<ProfileView>(ViewDefinitions::ProfileView, std::move(options));
  }
  // Sets the profile before the screen opens, for tests that are not about loading.
  ProfileView& OpenWithProfile() {
    _profile->Current.Set(MakeProfile());
    return Open();
  }
  bool IsOpen() { return _stage.Views().IsViewOpen(*ViewDefinitions::ProfileView); }
  // Empties the log while reading it, so a check covers what happened since the previous one.
  std::vector<std::string> Logged() { return std::exchange(_around->Logged, {}); }

  // The pictures of a season's badges.
  static std::vector<widgets::DownloadableImage*> BadgesOf(const SeasonAchievementsProperties& season) {
    // Searches below the container of this season, so the pictures of other seasons are not
    // counted.
    return season.BadgesContainer->Owner().GetAllInChildren<widgets::DownloadableImage>();
  }
  static std::vector<SeasonAchievementsProperties*> SeasonsOf(const ProfileView& view) {
    return view.SeasonAchievementsContainer->Owner().GetAllInChildren<SeasonAchievementsProperties>();
  }

  views::ViewStage _stage;
  const std::shared_ptr<Around> _around = Make<Around>();
  const std::shared_ptr<FakePlayerProfileStatsModel> _profile = Make<FakePlayerProfileStatsModel>();
  const std::shared_ptr<SocialAccounts> _accounts = Make<SocialAccounts>();
  const std::shared_ptr<Tiers> _tiers = Make<Tiers>();
  const std::shared_ptr<SignIn> _signIn = Make<SignIn>();
  const std::shared_ptr<SignOut> _signOut = Make<SignOut>();
  const std::shared_ptr<analytics::RecordingAnalytics> _events = Make<analytics::RecordingAnalytics>();
};

TEST_F(ProfileScreen, LoadsUntilTheProfileIsThere) {
  const auto& view = Open();
  // Opening the screen is enough to start the fetch, and it starts just one.
  EXPECT_EQ(_profile->Fetches, 1);
  EXPECT_TRUE(_stage.States().Active.contains(UIState::Profile));
  EXPECT_TRUE(view.LoadingPanel->IsActive());
  EXPECT_FALSE(view.InternalPanel->IsActive());

  // Setting the property plays the arrival of the profile; the two panels must swap at once.
  _profile->Current.Set(MakeProfile());
  EXPECT_FALSE(view.LoadingPanel->IsActive());
  EXPECT_TRUE(view.InternalPanel->IsActive());
  EXPECT_EQ(_stage.TextOf(view.UserName), "Ada");
  const auto& stats = *view.AllTimeStats;
  std::string shown;
  // Joins the numbers in a fixed order, so a single comparison checks the values and their places.
  for (const Text* each : {stats.ZarnelsText.Get(), stats.SpinsText.Get(), stats.JackpotWInsText.Get(),
                           stats.ZarnelBonusSpins.Get(), stats.TierUpgradesText.Get()}) {
    shown += each->GetText() + " ";
  }
  EXPECT_EQ(shown, "12345 6000 7 8 9 ");

  _stage.Tap(view.ExitButton);
  // The view may still be open right after the tap, so the test waits for the close instead of
  // checking at once.
  _stage.WaitUntil([&] { return !IsOpen(); });
  EXPECT_FALSE(_stage.States().Active.contains(UIState::Profile));
}

TEST_F(ProfileScreen, ClosesAfterTheErrorThatTheProfileDidNotCome) {
  Open();
  _profile->Fetching->ReportFail(std::make_exception_ptr(Exception("offline")));
  ASSERT_EQ(_stage.Errors().Reports.size(), 1u);
  EXPECT_EQ(_stage.Errors().Reports[0].Reported.Description, "ERROR_GENERIC");
  // The error alone does not close the screen; that waits for the callback of the report.
  EXPECT_TRUE(IsOpen());
  _stage.Errors().Reports[0].Callback();
  _stage.WaitUntil([&] { return !IsOpen(); });
}

TEST_F(ProfileScreen, DoesNotReportAFailureOnceItIsClosed) {
  Open();
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsOpen(); });
  _stage.Step();
  // The fetch outlives the screen, and its failure must no longer lead to a report.
  _profile->Fetching->ReportFail(std::make_exception_ptr(Exception("offline")));
  EXPECT_THAT(_stage.Errors().Reports, IsEmpty());
}

TEST_F(ProfileScreen, FollowsTheTierAndTheSeason) {
  const auto tier = [](std::string name, int index) {
    return std::make_shared<rewards::RewardTier>(rewards::RewardTier{.Name = std::move(name), .TierIndex = index});
  };
  const auto& view = Open();
  // The joined text is empty only if both parts are.
  EXPECT_EQ(view.TierName->GetText() + view.SeasonName->GetText(), "");
  EXPECT_FALSE(view.CurrentProfileBadge->Owner().IsActive());

  // Tier and season change while the screen is open, so it must follow the properties and not just
  // read them on opening.
  _tiers->ShownTier.Set(tier("Comet", 0));
  const auto season = std::make_shared<seasons::SeasonInfo>();
  season->Name = "Autumn";
  _around->Current.Set(season);
  EXPECT_EQ(view.TierName->GetText() + " in " + view.SeasonName->GetText(), "Comet in Autumn");
  EXPECT_EQ(view.CurrentProfileBadge->GetSprite(), _around->Badge);
  EXPECT_TRUE(view.CurrentProfileBadge->Owner().IsActive());

  // Index 1 has no picture in the fake, so the badge shown for Comet has to disappear again.
  _tiers->ShownTier.Set(tier("Nova", 1));
  EXPECT_EQ(view.TierName->GetText(), "Nova");
  EXPECT_FALSE(view.CurrentProfileBadge->Owner().IsActive()) << "the season has no picture for this tier";
}

TEST_F(ProfileScreen, OpensOnTheTabOfItsPayload) {
  const auto& view = Open({.Payload = views::Payload(ProfileViewTabType::Settings)});
  // The tab is logged on opening, before a profile has arrived.
  EXPECT_THAT(Logged(), ElementsAre("settings"));
  _profile->Current.Set(MakeProfile());
  // Writes one sign for each tab, + if its panel is open, so --+ means that just the third is. On
  // the way it checks that exactly one of the tab's two button panels is active and that the tab's
  // panel goes with the active one.
  const auto openTabs = [&] {
    std::string tabs;
    for (const auto& each : view.Tabs->Tabs) {
      EXPECT_NE(each->ActiveButtonPanel->IsActive(), each->EnabledButtonPanel->IsActive());
      EXPECT_EQ(each->ActiveButtonPanel->IsActive(), each->TabPanel->IsActive());
      tabs += each->TabPanel->IsActive() ? '+' : '-';
    }
    return tabs;
  };
  EXPECT_EQ(openTabs(), "--+");
  _stage.Step();
  _stage.Tap(view.Tabs->Tabs[1].Button);
  EXPECT_EQ(openTabs(), "-+-");
  _stage.Tap(view.Tabs->Tabs[0].Button);
  EXPECT_EQ(openTabs(), "+--");
  // Settings is not in this list, because the first check emptied the log.
  EXPECT_THAT(Logged(), ElementsAre("achievements", "profile"));
  // If the seasons were added without clearing the list first, there would be more than the
  // profile's two.
  EXPECT_EQ(SeasonsOf(view).size(), 2u) << "each change of the tab lists the seasons anew";
}

TEST_F(ProfileScreen, ListsTheBadgesOfEachSeasonById) {
  const auto& view = OpenWithProfile();
  const auto seasons = SeasonsOf(view);
  // Winter is listed too, although it has no badges.
  ASSERT_EQ(seasons.size(), 2u);
  EXPECT_EQ(seasons[0]->SeasonName->GetText(), "Autumn");
  EXPECT_THAT(BadgesOf(*seasons[1]), IsEmpty());
  const auto badges = BadgesOf(*seasons[0]);
  ASSERT_EQ(badges.size(), 3u) << "the account has no badge 4";

  const auto& card = *view.BadgeInfo;
  EXPECT_FALSE(card.Owner().IsActive());
  // By id the pictures are 3, 5 and 7, so index 1 is badge 5. Unsorted, it would be 7 in the
  // account's order or 3 in the season's.
  badges[1]->Owner().Get<Button>()->Click();
  // The first entry comes from opening on the profile tab, the second from the click.
  EXPECT_THAT(Logged(), ElementsAre("profile", "badge"));
  EXPECT_TRUE(card.Owner().IsActive());
  EXPECT_EQ(_stage.TextOf(card.NameText), "Five alive");
  // BadgeOf sets no date, so the field must be empty.
  EXPECT_EQ(_stage.TextOf(card.DateText), "");

  _stage.Tap(card.NextButton);
  EXPECT_EQ(_stage.TextOf(card.NameText), "Seven");
  EXPECT_EQ(_stage.TextOf(card.DescriptionText), "For badge 7");
  // Badge 7 is the last, so there is no next one to offer.
  EXPECT_FALSE(card.NextButton->Owner().IsActive());
  // Two steps back lead from 7 over 5 to 3, where the previous button disappears.
  _stage.Tap(card.PrevButton);
  _stage.Tap(card.PrevButton);
  EXPECT_EQ(_stage.TextOf(card.NameText), "Three");
  EXPECT_FALSE(card.PrevButton->Owner().IsActive());
  _stage.Tap(card.CloseButton);
  EXPECT_FALSE(card.Owner().IsActive());
  // Opens the card a second time to close it with the back key instead of its button.
  badges[1]->Owner().Get<Button>()->Click();
  _stage.PressBack();
  EXPECT_FALSE(card.Owner().IsActive());
  // Closing takes time, so an immediate check would pass even if the key had closed the screen
  // too.
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen()) << "the key closes only the card";
}

TEST_F(ProfileScreen, OffersEachNetworkThatTheDeviceSupports) {
  // Three cases on one screen: Apple is unsupported, Google is connected, and Facebook is added in
  // such a way that the screen must offer to connect it.
  _accounts->Unsupported = {AccountType::Apple};
  _accounts->Connect(AccountType::Google);
  _accounts->Connect(AccountType::Facebook, false);
  const auto& view = OpenWithProfile();
  // The signs follow the order of the arguments: connect button, sign-out button, signed-in
  // display and its two texts.
  const auto shown = [](std::initializer_list<const Component*> buttons, std::initializer_list<GameObject*> objects) {
    std::string parts;
    for (const Component* each : buttons) parts += each->Owner().IsActive() ? '+' : '-';
    for (const GameObject* each : objects) parts += each->IsActive() ? '+' : '-';
    return parts;
  };
  EXPECT_EQ(shown({view.AppleConnectButton.Get(), view.AppleSignOutButton.Get()},
                  {view.AppleSignedInDisplay.Get(), view.AppleSignedInFullText.Get(), view.AppleSignedInText.Get()}),
            "-----");
  // Google shows neither button here, just the display with the full text.
  EXPECT_EQ(shown({view.GoogleConnectButton.Get(), view.GoogleSignOutButton.Get()},
                  {view.GoogleSignedInDisplay.Get(), view.GoogleSignedInFullText.Get(), view.GoogleSignedInText.Get()}),
            "--++-");
  EXPECT_EQ(
      shown({view.FacebookConnectButton.Get(), view.FacebookSignOutButton.Get()},
            {view.FacebookSignedInDisplay.Get(), view.FacebookSignedInFullText.Get(), view.FacebookSignedInText.Get()}),
      "+----");
  // The fake holds no bonus in this test, so no reward may be announced.
  for (const auto& each : view.RewardPanels) EXPECT_FALSE(each->IsActive());

  _stage.Tap(view.FacebookConnectButton);
  EXPECT_THAT(_signIn->Types, ElementsAre(AccountType::Facebook));
  // Besides starting the sign-in, the tap must send exactly one analytics event.
  ASSERT_EQ(_events->Events.size(), 1u);
  EXPECT_EQ(_events->Events[0].ActionType, "social_connect_clicked");
}

TEST_F(ProfileScreen, TellsTheRewardForConnecting) {
  EXPECT_EQ(OpenWithProfile().RewardValueText->GetText(), "-1") << "there is no bonus";
  auto bonus = std::make_shared<api::bonuses::SocialConnectBonus>();
  bonus->DisplayAmount = 2'500'000;
  // Set before the screen is opened again, because the first view was opened without a bonus.
  _around->SocialBonus->Held = bonus;
  const auto& view = Open();
  // The amount is grouped by thousands: 2500000 becomes 2,500,000.
  EXPECT_EQ(view.RewardValueText->GetText(), "2,500,000");
  for (const auto& each : view.RewardPanels) EXPECT_TRUE(each->IsActive());
}

TEST_F(ProfileScreen, IgnoresTheBackKeyWhileTheAccountIsSignedOut) {
  _accounts->Connect(AccountType::Google);
  auto& view = OpenWithProfile();
  // Raises the view's event directly instead of tapping a button. The sign-out then stays pending
  // until Answer is dispatched.
  view.SocialSignOutClicked(AccountType::Google);
  _stage.PressBack();
  _stage.Wait(1);
  EXPECT_TRUE(IsOpen());

  // The fake command removes no account, so the test does it before it reports the completion.
  _accounts->Accounts.clear();
  _signOut->Answer->Dispatch(SignOut::Result::Completed);
  EXPECT_TRUE(view.GoogleConnectButton->Owner().IsActive());
  // Once the answer is in, the back key must work again.
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsOpen(); });
}

// Presenter for the error popup that just keeps the payload. Message is static because the
// container creates the presenter and the test holds no reference to it.
struct SignOutErrorPresenter final : views::BasePresenter<views::IRootView>,
                                     views::IPayloadReceiver<SignOutErrorPopupViewModel> {
  void SetPayload(SignOutErrorPopupViewModel message) override { Message = message; }
  static inline SignOutErrorPopupViewModel Message;
};

TEST_F(ProfileScreen, TellsThatTheSignOutFailed) {
  // Finds the view type by its name, so the test needs no class for the popup's view.
  _stage.Presenters().Bind(*ComponentType::Find("SignOutErrorPopupView"),
                           [](Container& container) { return container.Create<SignOutErrorPresenter>(); });
  OpenWithProfile().SocialSignOutClicked(AccountType::Google);
  _signOut->Answer->ReportFail(std::make_exception_ptr(Exception("offline")));
  _stage.WaitUntil([&] { return _stage.Views().IsViewOpen(*ViewDefinitions::SignOutErrorPopupView); });
  EXPECT_TRUE(IsOpen());
  // Taking the message out empties the static field, so the callback does not live on after this
  // test.
  std::exchange(SignOutErrorPresenter::Message, {}).CloseAction();
  // This presenter does not close the popup, so the test does it; otherwise the back key might not
  // reach the profile screen.
  _stage.Views().CloseCurrentViewOnLayer(ViewDefinitions::SignOutErrorPopupView->LayerId);
  _stage.Wait(1);
  // A failed sign-out must free the back key just as a completed one does.
  _stage.PressBack();
  _stage.WaitUntil([&] { return !IsOpen(); });
}

TEST(ProfileTopBarWidget, ShowsThePictureIfThereIsOne) {
  views::ViewStage stage;
  const auto around = Make<Around>();
  stage.Container().Instance(around).AsAllInterfaces();
  stage.Presenters().Bind<ProfileTopBarWidgetView, ProfileTopBarWidgetPresenter>();
  auto& widget = stage.Open<ProfileTopBarWidgetView>();
  // Taken before a presenter exists, to tell later whether the picture was replaced.
  const auto ofTemplate = widget.UserAvatar->Image->GetTexture();
  stage.Presenters().CreatePresenter(widget);
  stage.Step();
  // Without an avatar the presenter must leave the template's picture in place.
  EXPECT_EQ(widget.UserAvatar->Image->GetTexture(), ofTemplate);

  // The second case needs a new presenter, which asks for the avatar again.
  stage.Presenters().DestroyPresenter(widget);
  around->Avatar = Make<assets::FakeCachedTexture>(std::make_shared<Texture>(4, 4));
  stage.Presenters().CreatePresenter(widget);
  stage.Step();
  EXPECT_EQ(widget.UserAvatar->Image->GetTexture(), around->Avatar->Picture);
}

// The whole client, with the settings on their tab, as in a template.
TEST(ProfileAndSettings, ShareOneScreen) {
  app::ClientStage stage;
  // The delay of a second means that the name may be missing when the screen opens, hence the wait
  // for it below.
  stage.Backend().Answer("POST /api/user_profiles", {.Body = R"({"profile_name": "Ada"})", .Seconds = 1});
  const auto original = GrowTemplate<ProfileView>();
  const auto settings = GrowTemplate<SettingsView>();
  // Places the settings in the panel of the third tab, before the template is added to the assets
  // from which the screen is opened.
  Instantiate(*settings, original->Get<ProfileView>()->Tabs->Tabs[2].TabPanel.Get());
  stage.StartToLobby();
  Assets::Current().BuiltIn().Add(ViewDefinitions::ProfileView->LandscapeAssetPath, original);

  stage.Tap("ProfileButton");
  stage.WaitForView(*ViewDefinitions::ProfileView);
  auto& view = *stage.Engine().GetScene().FindAll<ProfileView>().at(0);
  stage.WaitUntil([&] { return view.UserName->GetText() == "Ada"; });
  // The settings object already exists; it is the closed tab above it that keeps it inactive.
  EXPECT_FALSE(stage.Find("SettingsView").IsActiveInHierarchy());
  stage.Tap(view.Tabs->Tabs[2].Button);
  EXPECT_TRUE(stage.Find("SettingsView").IsActiveInHierarchy());
  // The settings, too, must show the name from the profile answer.
  EXPECT_EQ(stage.TextOf("SettingsView/_userName"), "Ada");
  stage.PressBack();
  stage.WaitUntil([&] { return !stage.IsOpen(*ViewDefinitions::ProfileView); });
}

TEST(AspectRatioFitterFixed, CanBeNamedByATemplate) {
  Stage stage;
  const GameObject& root = stage.Open(R"({"name": "Frame", "rect": {"size": [300, 100]}, "children": [
      {"name": "Avatar", "components": [
          {"type": "AspectRatioFitterFixed", "fields": {"AspectMode": 4, "AspectRatio": 2}}]}]})");
  // A width of 300 at ratio 2 gives a height of 150. The child thus covers the frame and exceeds
  // its height of 100, instead of shrinking to 200 by 100.
  EXPECT_EQ(root.Child(0).Rect().Size(), Vector2(300, 150));
}

}  // namespace
}  // namespace qs::account
