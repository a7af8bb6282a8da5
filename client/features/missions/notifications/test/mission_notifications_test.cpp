/*
 * Runs the client up to its lobby and checks how mission notifications become banners there: which
 * are shown, in what order, and what is remembered or downloaded for them. The banner tests open
 * containers, queue notifications through the model or the manager, and let simulated time pass
 * until a banner appears or leaves. Two fakes replace the first-day tutorial and the asset
 * bundles, so that a test can decide whether the special milestone banner is wanted and available.
 */
#include <gmock/gmock.h>

#include "api/missions/records.h"
#include "client/boot/testing/client_stage.h"
#include "client/core/app/persistent_store_model.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/assets/testing/fake_asset_bundles_provider_model.h"
#include "client/core/debug/testing/console_commands.h"
#include "client/core/network/data_router.h"
#include "client/features/missions/notifications/ui/mission_notification_presenters.h"
#include "client/features/missions/premium_mission_notification_manager.h"
#include "client/features/notifications/notifications.h"
#include "client/features/tutorials/ftue_next_gen_first_app_journey_tutorial_manager.h"
#include "client/gui/views/root_view.h"
#include "engine/assets/grown.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/platform.h"
#include "engine/scene/scene.h"

namespace qs::missions {
namespace {

using namespace notifications;
using testing::ElementsAre;
using testing::IsEmpty;

// Lets a test switch the first milestone's own banner on and off; it starts switched off.
struct FirstDay final : Object, tutorials::IFtueNextGenFirstAppJourneyTutorialManager {
  bool CanShowMilestoneTutorialStep() const override { return WantsOwnBanner; }
  bool WantsOwnBanner = false;
};

// The whole client in the lobby.
class MissionNotificationsTest : public testing::Test {
 protected:
  MissionNotificationsTest() {
    auto& container = _stage.Container();
    // Both fakes are bound before the client starts, and only into this presenter, so the rest of
    // the client keeps its usual objects.
    container.Instance(_firstDay)
        .As<tutorials::IFtueNextGenFirstAppJourneyTutorialManager>()
        .OnlyInto<MissionNotificationPresenter>();
    container.Instance(_bundles).As<assets::IAssetBundlesProviderModel>().OnlyInto<MissionNotificationPresenter>();
    _stage.StartToLobby();
  }

  // Adds a container to the lobby's screen.
  template <class TContainer>
  TContainer& Open() {
    auto& lobby = *_stage.Engine().GetScene().FindAll<views::RootView>().at(0);
    auto& container = *Instantiate(*GrowTemplate<TContainer>(), &lobby.Owner()).template Get<TContainer>();
    lobby.AddSubView(container);
    return container;
  }
  // Returns the notification so that a test can fill it in after queuing. Do so before the next
  // step, when a presenter may take it.
  template <class T, class... Args>
  std::shared_ptr<T> Queue(Args... args) {
    const auto notification = Make<T>(args...);
    _stage.Get<INotificationsModel>().Queue(notification);
    return notification;
  }
  static NotificationBaseProperties* BannerOf(const BaseNotificationContainer& container) {
    return container.Container->GetInChildren<NotificationBaseProperties>(Search::All);
  }
  // The label of each banner that the container shows in the next seconds.
  std::vector<std::string> Shown(const BaseNotificationContainer& container, const char* label, float seconds) {
    std::vector<std::string> texts;
    Handle<NotificationBaseProperties> last;
    for (float passed = 0; passed < seconds; passed += Stage::kFrameSeconds) {
      _stage.Step();
      auto* banner = BannerOf(container);
      // A banner counts when it differs from that of the frame before, so one that stays for many
      // frames adds a single text, and two alike in a row add two.
      if (banner && last.Get() != banner) texts.push_back(_stage.TextOf(*banner, label));
      last = banner;
    }
    return texts;
  }

  // The key is spelled out here, so a change of the manager's constant shows up as a failure.
  std::string Stored() {
    std::string entry;
    _stage.Get<app::IPersistentStoreModel>().GetValueWithKey("PremiumMissionAvailableShown", entry);
    return entry;
  }
  // The fakes are declared before the stage, so they are built before it and destroyed after it.
  const std::shared_ptr<FirstDay> _firstDay = Make<FirstDay>();
  const std::shared_ptr<assets::FakeAssetBundlesProviderModel> _bundles = Make<assets::FakeAssetBundlesProviderModel>();
  app::ClientStage _stage;
};

TEST_F(MissionNotificationsTest, RememberWhichPremiumMissionThePlayerHasSeen) {
  auto& manager = _stage.Get<IPremiumMissionNotificationManager>();
  // 0 is also the id of an empty entry, which must not count as a match.
  EXPECT_FALSE(manager.IsPremiumMissionNotificationSeen(0));
  manager.NotifyPremiumMissionAvailable(1234);
  // The same mission announced twice must give one banner: its text is expected once below, while
  // the two unlocked notifications give two.
  manager.NotifyPremiumMissionAvailable(1234);
  EXPECT_EQ(Stored(), "1234_queued");
  EXPECT_FALSE(manager.IsPremiumMissionNotificationSeen(1234));

  // Until now the test had opened no container to take the notification, which is why its status
  // was still queued.
  auto& container = Open<PremiumMissionNotificationContainer>();
  manager.NotifyPremiumMissionUnlocked();
  manager.NotifyPremiumMissionUnlocked();
  manager.NotifyPreRequisiteObjectiveProgress();
  EXPECT_THAT(Shown(container, "DescriptionText", 15),
              ElementsAre("PREMIUMMISSIONS:MISSION_AVAILABLE_NOTIFICATION_DESCRIPTION",
                          "PREMIUMMISSIONS:MISSION_UNLOCKED_NOTIFICATION_DESCRIPTION",
                          "PREMIUMMISSIONS:MISSION_UNLOCKED_NOTIFICATION_DESCRIPTION",
                          "PREMIUMMISSIONS:PREREQOBJECTIVE_PROGRESS_NOTIFICATION_DESCRIPTION"));
  EXPECT_EQ(Stored(), "1234_seen");
  EXPECT_TRUE(manager.IsPremiumMissionNotificationSeen(1234));
  EXPECT_FALSE(manager.IsPremiumMissionNotificationSeen(5678));

  debug::ConsoleCommands(_stage.Container(), "PremiumMissionsDebugCommand").Run("ClearPremiumMissionsPersistentStore");
  EXPECT_FALSE(manager.IsPremiumMissionNotificationSeen(1234));
  // An entry with a seen status but no readable id must be dropped whole. Keeping the status
  // beside the default id 0 would make mission 0 seen.
  _stage.Get<app::IPersistentStoreModel>().AddOrUpdateKeyAndValue("PremiumMissionAvailableShown", "x_seen");
  EXPECT_FALSE(manager.IsPremiumMissionNotificationSeen(0));
}

TEST_F(MissionNotificationsTest, OfPremiumMissionsLeaveWhenThePlayerPressesAnywhere) {
  auto& container = Open<PremiumMissionNotificationContainer>();
  Queue<PremiumMissionAvailableNotification>();
  _stage.WaitUntil([&] { return BannerOf(container); });
  // The banner must still be there after half a second, so that its end can be put down to the
  // press.
  _stage.Wait(0.5f);
  ASSERT_TRUE(BannerOf(container));
  _stage.TapAt({1, 1});
  _stage.Step(3);
  EXPECT_FALSE(BannerOf(container));
}

TEST_F(MissionNotificationsTest, WaitForAnotherBannerExceptForThoseOfPremiumMissionsAndChases) {
  auto& zarnel = Open<MissionNotificationContainer>();
  auto& frenzy = Open<FrenzyMissionNotificationContainer>();
  auto& premium = Open<PremiumMissionNotificationContainer>();
  auto& chase = Open<MissionChaseNotificationContainer>();
  auto& states = _stage.Get<app::IUIStateModel>();
  // Pretends that another banner is on screen, which must hold back the zarnel and frenzy
  // containers but not the other two.
  states.UpdateState(app::UIState::Notification, true);
  Queue<MissionChaseCompletedNotification>();
  Queue<PremiumMissionAvailableNotification>();
  Queue<FrenzyMissionCompletedNotification>();
  Queue<MilestoneNotification>();
  // The amounts tell the banners apart in the checks below. The 5 is expected first, although 7
  // and 4 were queued before it.
  Queue<BoostedZarnelNotification>()->ZarnelAmount = 7;
  Queue<ZarnelEarnedNotification>()->ZarnelAmount = 4;
  Queue<ZarnelEarnedNotification>()->ZarnelAmount = 5;
  _stage.Wait(1.5f);
  EXPECT_TRUE(BannerOf(premium) && BannerOf(chase));
  EXPECT_FALSE(BannerOf(zarnel) || BannerOf(frenzy));

  _stage.WaitUntil([&] { return BannerOf(zarnel) || BannerOf(frenzy); });
  _stage.WaitUntil([&] { return BannerOf(zarnel); });
  EXPECT_EQ(_stage.TextOf(*BannerOf(zarnel), "ZarnelAmount"), "5");
  _stage.WaitUntil([&] { return BannerOf(zarnel) && _stage.TextOf(*BannerOf(zarnel), "ZarnelAmount") == "7"; });
  // After the boosted points a banner of another type must follow, and then none.
  _stage.WaitUntil(
      [&] { return BannerOf(zarnel) && !dynamic_cast<BoostedZarnelNotificationProperties*>(BannerOf(zarnel)); });
  _stage.WaitUntil([&] { return !BannerOf(zarnel); });
}

TEST_F(MissionNotificationsTest, OfTheFirstMilestoneAreDownloadedOnThePlayersFirstDay) {
  auto& container = Open<MissionNotificationContainer>();
  const auto asset = GrowTemplate<NotificationBaseProperties>();
  _bundles->Bundles["ftue_next_gen"]["Component_Notification_MilestoneReached_NG"] = asset;
  const std::string own = container.MilestoneReachedNotification.Original().Owner().Name();
  // Renamed so that a banner made from the download can be told from one made from the container's
  // own template.
  asset->SetName("Remote");

  // The columns are: a first milestone, the wish for its own banner, a reachable bundle, and
  // whether the downloaded banner is expected. The offline case must stay last, because it clears
  // the bundles for good.
  for (const auto& [isFirst, wantsOwn, isOnline, isRemote] : {std::tuple{true, true, true, true},
                                                              {false, true, true, false},
                                                              {true, false, true, false},
                                                              {true, true, false, false}}) {
    if (!isOnline) _bundles->Bundles.clear();
    _firstDay->WantsOwnBanner = wantsOwn;
    Queue<MilestoneNotification>()->IsFirstMilestone = isFirst;
    _stage.WaitUntil([&] { return BannerOf(container); });
    EXPECT_THAT(BannerOf(container)->Owner().Name(), testing::StartsWith(isRemote ? "Remote" : own));
    // Otherwise the next case would find this banner still on screen.
    _stage.WaitUntil([&] { return !BannerOf(container); });
  }
}

TEST_F(MissionNotificationsTest, LetQaPublishProgressFromAFile) {
  const std::string file = "/mission_progress_fake_faye.json";
  auto& files = Platform::Get<IFiles>();
  // The command reads from the StreamingAssets folder, so the file has to be copied there first.
  files.Write(Platform::Get<Folders>().StreamingAssets + file, files.Read("sandbox/content/streaming_assets" + file));
  std::vector<std::string> published;
  _stage.Get<network::IDataRouterService>().Subscribe<api::missions::IMissionProgressPush>(
      [&](const auto& push) { published.push_back(push->Event); });
  debug::ConsoleCommands(_stage.Container(), "MissionChaseDebugCommand").Run("PublishFakeMissionChaseProgress");
  // A single entry also shows that the file was published only once.
  EXPECT_THAT(published, ElementsAre("missions_progress"));
}

}  // namespace
}  // namespace qs::missions
