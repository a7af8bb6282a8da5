/*
 * Runs the client on a simulated phone against the sandbox backend and gives the tests a player's
 * hands and eyes. The constructor joins stage, backend, phone, store and ads, and steps the
 * backend with each frame so that both share one time; Start then launches the client. Taps and
 * waits advance the stage frame by frame and throw with the caller's place when something does not
 * happen. KillIn and the constructor from a World carry files, preferences and the player over to
 * a next run. The destructor looks for unanswered requests and leaked secrets.
 */
#include "sandbox/test/journeys/journey.h"

#include <algorithm>
#include <filesystem>
#include <set>

#include "base/format.h"
#include "base/text.h"
#include "base/thread_pool.h"
#include "client/core/assets/delivery/skeleton_source.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/notifications/notification_base_properties.h"
#include "client/features/slots/unified_player.h"
#include "client/features/wallet/wallet_model.h"
#include "client/features/wallet/wallets_model.h"
#include "client/gui/views/grown_views.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/files/folders.h"
#include "engine/graphics/graphics_device.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_screen.h"
#include "engine/native/native_library.h"
#include "engine/net/url.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"
#include "engine/testing/test_clock.h"
#include "engine/ui/scroll_view.h"
#include "sandbox/backend/ads.h"
#include "sandbox/backend/crash_game.h"
#include "sandbox/backend/games.h"
#include "sandbox/backend/notices.h"
#include "sandbox/backend/payments.h"
#include "sandbox/backend/startup.h"
#include "sandbox/games/native_libraries.h"
#include "sandbox/games/reels_pages.h"
#include "sandbox/games/reels_picture.h"
#include "sandbox/phone/attribution_sdk.h"
#include "sandbox/phone/browser_tab.h"
#include "sandbox/test/journeys/counter_watch.h"
#include "sandbox/test/journeys/secret_watch.h"
#include "sandbox/walk/hand.h"

namespace qs::sandbox {

namespace {

// The old folder goes first, since a copy over it would keep files that the other folder does not
// have.
void ReplaceFolder(const std::string& folder, const std::string& by) {
  std::filesystem::remove_all(folder);
  std::filesystem::copy(by, folder, std::filesystem::copy_options::recursive);
}

// Also if it is in a bundle that is not loaded: some tests open a view without its feature.
bool HasTemplate(std::string_view name) {
  // The folders are read once, at the first call. Names are compared without folder and extension,
  // so a/Popup.json counts as Popup. The paths are relative, so tests must run from the root of
  // the sources.
  static const std::set<std::string> names = [] {
    std::set<std::string> found{"MustDropJackpotRewards"};  // which nothing opens yet
    for (const char* each : {"sandbox/content", "sandbox/backend"}) {
      for (const auto& file : std::filesystem::recursive_directory_iterator(each)) found.insert(file.path().stem());
    }
    return found;
  }();
  return names.contains(std::string(name));
}

// Drops what the killed client wrote while the test shut it down.
const std::string& FilesForTheNextRun(const World& world) {
  // Only KillIn sets the owner. A world without one has not been through a kill, so its files stay
  // as they are.
  if (world.Owner) ReplaceFolder(world.Files.Path(), world.FilesAtTheKill.Path());
  return world.Files.Path();
}

}  // namespace

Journey::Journey() : Journey(std::string()) {}

// The files are put back while the argument is evaluated, before the new stage exists.
// Preferences, accounts and player can follow after the delegated constructor, because the client
// does not run before Start.
Journey::Journey(const World& world) : Journey(FilesForTheNextRun(world)) {
  for (const auto& [key, value] : world.Preferences) _stage.Platform().Preferences->Set(key, value);
  if (!world.Owner) return;
  GetBackend().SharedByAccounts = world.SharedByAccounts;
  GetPlayer() = *world.Owner;
}

void Journey::KillIn(World& world) {
  // The files are copied at this moment, while the client still runs, because its shutdown at the
  // end of the test may write more.
  ReplaceFolder(world.FilesAtTheKill.Path(), world.Files.Path());
  // Preferences that were not yet saved are lost in a kill, so they must be dropped before the
  // rest is copied into the world.
  _stage.Platform().Preferences->LoseUnsaved();
  world.Preferences = _stage.Platform().Preferences->All();
  world.SharedByAccounts = GetBackend().SharedByAccounts;
  world.Owner = GetPlayer();
}

Journey::Journey(const std::string& files) : _secrets(Make<SecretWatch>(_stage)) {
  // Without a path, the stage keeps its own folders. With one, both folders lie below it, so that
  // the next run finds what this one has stored.
  if (!files.empty()) {
    const Folders own = Folders::Below(files);
    _stage.Platform().Folders->Persistent = own.Persistent;
    _stage.Platform().Folders->TemporaryCache = own.TemporaryCache;
  }
  _backend.emplace(
      _stage.Backend(), _stage.PushServer(),
      Backend::Options{.Host = app::ClientStage::kHost, .Socket = "wss://push.test/", .IsDailySpinDue = false});
  _counters = Make<CounterWatch>(_stage, GetBackend());
  GetFeature<CrashRounds>().OnlyMultiplier = 3;  // the client's draw is different in each run
  // The backend has no clock of its own here. Its jackpots, delays and ends move only by these
  // steps, so code that skips time without frames must step it too, as StayInBackground does.
  _stage.Engine().At(Moment::Begin) += [this] { _backend->Step(Stage::kFrameSeconds); };
  _stage.Config = ReadJsonFile("sandbox/content/streaming_assets/config.json").Members();
  // This must follow the reading of the file, which replaces the whole configuration. It sends the
  // client's requests to the host that the backend answers for.
  _stage.Config["meridialHost"] = app::ClientStage::kHost;
  _stage.Platform().Folders->InstalledData = "sandbox/content";
  std::filesystem::copy("sandbox/content/streaming_assets/EmbeddedBundles",
                        _stage.Platform().Folders->StreamingAssets + "/EmbeddedBundles",
                        std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
  _stage.Engine().Get<GraphicsDevice>().CompressedFormats.clear();
  _phone = Make<Phone>(_stage.Platform().Java, _stage.Platform().Folders->Persistent);
  _stage.Engine().LinkOpened += {_phone->Attribution.get(), &AttributionSdk::OpenLink};
  // The store and the ads are parts of the phone and know nothing of the backend. These handlers
  // pass on what real services would report to it: refunds, watched ads and, below, the result of
  // the age check.
  GetStore().Refunded += [this](const std::string& key) { GetFeature<Payments>().NoteRefund(key); };
  GetAds().Watched +=
      [this](const std::string& userId, const std::string& placement) { GetFeature<Ads>().Reward(userId, placement); };
  _phone->Browser->Judged += [this](bool isAdult) { GetFeature<Notices>().JudgeAge(isAdult); };
  UseNativeLibraries();
  // The events of native games arrive with the next frame, however slow the engine's thread is.
  _stage.Engine().At(Moment::Destroy) += [] {
    // The function is looked up once, at the first shutdown, and kept for later journeys in the
    // same process.
    static NativeFunction<void()> finishEvents("AndroidHostExtension", "sandboxFinishEvents");
    finishEvents();
  };
  _pages = ReelsPages::Install();
}

// The stage's destructor checks the log.
Journey::~Journey() {
  // This body runs before the members are destroyed, so the stage, its log and the backend can
  // still be asked.
  EXPECT_EQ(_backend->Unanswered(), "");
  for (const std::string& each : SocialSignIn::Secrets()) _secrets->Learn("A sign-in answer", each);
  // The watch must learn the secrets before it searches. From the configuration, these are the
  // entries whose names end in Key.
  for (const auto& [name, value] : _stage.Config) {
    if (name.ends_with("Key")) _secrets->Learn(name, value.Or(""));
  }
  EXPECT_EQ(_secrets->Search(), "");
}

void Journey::Start(Fault fault) {
  // The fault has to be in place before the client sends its first requests.
  GetFeature<Startup>().SetFault(fault);
  _stage.Start();
  _counters->Start();
  _stage.Get<assets::SkeletonSource>().Grow = [](std::string_view location) {
    // A location outside the catalogue gives no skeleton and passes. A skeleton without a template
    // fails the test, but is still returned, so that the journey goes on and can show further
    // gaps.
    auto skeleton = views::GrowFromCatalogue(location);
    EXPECT_TRUE(!skeleton || HasTemplate(location)) << location << " has no template";
    return skeleton;
  };
}

void Journey::ReachLobby(Place asked) {
  _stage.WaitForLobby(asked);
  // A push sent before the client has subscribed would miss it, so the lobby counts as reached
  // only with the connection up.
  _stage.WaitUntil([&] { return _stage.Get<network::push::IMessagingModel>().IsConnectedAndSubscribed(); }, 60, asked);
  _stage.Wait(3);
  const Scene& scene = _stage.Engine().GetScene();
  // The three seconds before let late notifications appear. Tests begin when the last of them has
  // gone, so that none lies over what they tap.
  _stage.WaitUntil([&] { return !scene.FindFirst<notifications::NotificationBaseProperties>(); }, 60, asked);
}

void Journey::StartToLobby(Place asked) {
  Start();
  ReachLobby(asked);
}

void Journey::SoftRestart(Place asked) {
  _stage.Restart();
  ReachLobby(asked);
}

void Journey::StayInBackground(int seconds) {
  _stage.Engine().Pause(true);
  // No frames run while the engine is paused, so the clock and the backend are moved by hand, by
  // the same time. Both must happen before the engine resumes, when the client first notices how
  // long it was away.
  _stage.Clock().Advance(TimeSpan::FromSeconds(seconds));
  _backend->Step(static_cast<float>(seconds));
  _stage.Engine().Pause(false);
  ThreadPool::WaitUntilIdle();  // the stage does so only during a frame
  _stage.Wait(1);
}

// Words that are already there cost no frame. Otherwise it steps until the time is used up and
// then reports what the player can read instead. The time is counted in frames of the stage, not
// in real time.
void Journey::WaitForWords(const std::string& words, float seconds, Place asked) {
  for (float waited = 0; !_stage.Shows(words); waited += Stage::kFrameSeconds) {
    if (waited >= seconds) {
      throw StageException('"' + words + "\" did not appear. The player reads:\n  " + Join(_stage.Texts(), "\n  "),
                           asked);
    }
    _stage.Step();
  }
}

bool Journey::CanTap(const Part& part) {
  try {
    return _stage.CanTap(part);
  } catch (const StageException&) {
    return false;  // the part does not exist
  }
}

void Journey::Tap(const Part& part, float seconds) {
  // A part that can be tapped is tapped without a further frame. With zero seconds there is no
  // waiting at all.
  for (float waited = 0; waited < seconds && !CanTap(part); waited += Stage::kFrameSeconds) _stage.Step();
  _stage.Tap(part);  // throws with the reason if it is still impossible
}

Vector2 Journey::FindPlace(const Part& part) {
  // The point is taken only now, as a part that is still moving or covered might be tapped
  // elsewhere later.
  _stage.WaitUntil([&] { return CanTap(part); }, 60, part.Asked);
  return Reach::ForTap(_stage.Find(part)).Point;
}

// There is no step between press and release, so the client finds both in the same frame.
void Journey::TapWithinAFrame(Vector2 place) {
  auto& input = _stage.Engine().Get<InputSystem>();
  input.PressPointer(0, place);
  input.ReleasePointer(0, place);
}

void Journey::DoubleTap(const Part& part, int taps) {
  // The place is looked up once. Later taps go to the same point even if the first has closed the
  // part, as with an impatient finger, and may hit what lies below.
  const Vector2 place = FindPlace(part);
  auto& input = _stage.Engine().Get<InputSystem>();
  input.AllowSecondTaps(false);
  for (int tap = 0; tap < taps; ++tap) {
    _stage.TapAt(place);
    _stage.Wait(0.1f);
  }
  input.AllowSecondTaps();
}

// Searches from the start of the strip, and stops the glide after each drag so that no tile is skipped.
void Journey::ExpandTile(int gameId, Place asked) {
  // Game ids count from 1 and the list from 0, so game 1 is the first entry.
  const std::string& name = AllGames().at(gameId - 1).Name;
  auto& strip = *_stage.Find({"GameTilesContainer/Strip", asked}).Get<ScrollView>();
  const auto isInReach = [&] {
    return std::ranges::any_of(strip.Content->Owner().Children(), [&](const auto& each) {
      // The name is compared first, so only the wanted tile is asked for its button.
      return each->Name() == name && _stage.CanTap({*each, "bgButton"});
    });
  };
  if (!isInReach()) strip.SetNormalizedPosition(Axis::Horizontal, 0);
  // The step comes first so that the jump to the start takes effect before the search. Each round
  // then drags the strip 900 to the left.
  for (_stage.Step(); !isInReach(); strip.StopMovement()) {
    // The end of the strip is tested only after the search, so the last tile is still found there.
    // Without this test, a missing tile would keep the loop going forever.
    if (strip.NormalizedPosition().X >= 1) throw StageException("The strip has no tile for " + name, asked);
    _stage.Drag({strip, asked}, {-900, 0});
  }
  _stage.Tap({strip, name + "/bgButton", asked});
  _stage.Wait(1);
}

void Journey::OpenGameByTaps(int gameId, Place asked) {
  ExpandTile(gameId, asked);
  _stage.Tap({"ExpandedGameTileView/playButton", asked});
  // This returns at the preloader. Tests that need the game itself must wait for its view.
  _stage.WaitForView(*views::ViewDefinitions::GamePreloader, asked);
}

void Journey::TapHomeInGame() {
  if (CanTap("TolvarNativeView/Home")) return _stage.Tap("TolvarNativeView/Home");
  // Such a game is one picture, so its button is no object to be found, and its place is scaled
  // from the picture to the game's rectangle. A rectangle that is as wide as it is high takes the
  // landscape picture.
  const Rectangle game = _stage.Get<slots::IUnifiedPlayer>().RenderRect();
  const bool isPortrait = game.Width < game.Height;
  const Vector2 size = ReelsPicture::SizeOf(isPortrait), button = ReelsPicture::HomeButton(isPortrait).Center();
  // The picture counts from the top and taps count from the bottom. On a screen 2000 high that is
  // filled by a game of 1000 x 2000, a button at (50, 40) in a picture of 500 x 1000 is tapped at
  // x = 50 * 1000 / 500 = 100 and y = 2000 - 40 * 2000 / 1000 = 1920.
  _stage.TapAt(
      {game.X + button.X * game.Width / size.X, _stage.Screen().Height() - game.Y - button.Y * game.Height / size.Y});
}

void Journey::Announce(const JsonObject& event) {
  _backend->Announce(event);
  // The second gives the push time to arrive and to be handled, so callers can check the result at
  // once.
  _stage.Wait(1);
}

void Journey::AnnounceFile(const std::string& name) { Announce(_backend->File(name).Members()); }

void Journey::FailOnce(const std::string& route, ScriptedAnswer answer) {
  _stage.Backend().AnswerOnce(RoutePattern(route).ServerRoute(), std::move(answer));
}

void Journey::LoseAnswers(const std::string& route, int count) {
  GetBackend().Intercept([pattern = RoutePattern(route), count](const SentRequest& request, const auto& serve) mutable {
    // The backend serves the request first and the answer is dropped afterwards. What it has
    // booked therefore stays, unlike a request that never arrived.
    ScriptedAnswer answer = serve();
    // The count falls only for matching requests, because the pattern is tested first. With a
    // count of 3, the fourth answer gets through.
    if (pattern.Match(request) && count-- > 0) answer.Fault = Mishap::Drop;
    return answer;
  });
}

void Journey::DelayAnswers(const std::string& route, double seconds) {
  GetBackend().Intercept([pattern = RoutePattern(route), seconds](const SentRequest& request, const auto& serve) {
    ScriptedAnswer answer = serve();
    // The delay is added to what the answer already takes. The backend has done its work by then,
    // so it is ahead of the client for that time.
    if (pattern.Match(request)) answer.Seconds += seconds;
    return answer;
  });
}

std::size_t Journey::CountRequests(const std::string& route) {
  const RoutePattern pattern(route);
  std::size_t count = 0;
  // The server's route may cover more than the pattern, so each request is matched again before it
  // counts.
  for (const SentRequest& each : _stage.Backend().Sent(pattern.ServerRoute())) count += pattern.Match(each).has_value();
  return count;
}

std::size_t Journey::CountPayloads(const std::string& words) {
  return std::ranges::count_if(_stage.Backend().Sent("POST */mobile_payload"), [&](const SentRequest& each) {
    // The bodies are escaped as in a URL, so words with spaces or quotes are found only after
    // unescaping. A payload counts once, however often it has the words.
    return UnescapeUrl(each.Body).find(words) != std::string::npos;
  });
}

// The top bar can be tapped also over some screens.
bool Journey::IsInLobby() {
  return _stage.IsOpen(*views::ViewDefinitions::Lobby) && CanTap("LobbyView/ProfileButton") &&
         !_stage.Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Screen) &&
         _stage.Find("GameTilesContainer").IsActiveInHierarchy();
}

void Journey::FindBackToTheLobby() {
  for (int attempt = 0; !IsInLobby(); ++attempt) {
    ASSERT_LT(attempt, 100) << "The player does not find back to the lobby, but reads:\n" << Join(_stage.Texts(), "\n");
    // Some screens close with the back button and some only by a tap, so the attempts take turns:
    // 0 presses back, 1 taps an exit. After 100 of them the test fails with what the player reads.
    attempt % 2 == 0 ? _stage.PressBack() : TapAnExit();
    _stage.Wait(1);
  }
}

void Journey::TapAnExit() {
  // Nothing happens if the scene has no exit, so callers can go on trying.
  if (GameObject* exit = FindExit(_stage.Engine().GetScene())) _stage.Tap(*exit);
}

std::string Journey::WrongBalances() {
  using wallet::CurrencyType;
  static constexpr struct {
    CurrencyType Currency;
    const char* Name;
    bool IsAlwaysShown;  // others catch up when a screen shows them
  } kCurrencies[] = {{CurrencyType::Coins, "coins", true},
                     {CurrencyType::Gems, "gems", true},
                     {CurrencyType::Diamonds, "diamonds", true},
                     {CurrencyType::Zarnel, "zarnel", true},
                     {CurrencyType::NormalShards, "normal_shards", false},
                     {CurrencyType::SpecialShards, "special_shards", false}};
  const auto& wallets = _stage.Get<wallet::IWalletsModel>();
  std::string wrong;
  for (const auto& each : kCurrencies) {
    // The backend's balance is the measure. The client has two of its own: what the server last
    // told it and what it shows, which may lag behind during an animation.
    const std::int64_t right = GetPlayer().Balance(each.Name);
    const std::int64_t known = wallets.ServerBalance(each.Currency);
    // For shards the right value stands in for the shown one, so only the known balance is
    // compared.
    const std::int64_t shown = each.IsAlwaysShown ? wallets.DisplayBalance(each.Currency) : right;
    if (known == right && shown == right) continue;
    // With 500 in the backend and 400 on the screen this gives "coins: 500, but the client knows
    // 500 and shows 400". The result is empty when nothing differs, which callers compare with or
    // wait for.
    wrong += Format("{0}: {1}, but the client knows {2} and shows {3}\n", each.Name, right, known, shown);
  }
  return wrong;
}

std::int64_t Journey::ClientCoins() { return _stage.Get<wallet::ICoinWalletModel>().ServerBalance().Value(); }

void Journey::ExpectBackendsBalance() {
  // This compares the text in the top bar, where WrongBalances asks the models. The number is
  // grouped as on the screen, such as 1,500,000.
  EXPECT_EQ(_stage.TextOf("MoneyBalanceText"), Format("{0:N0}", GetPlayer().Balance("coins")));
}

void Journey::ExpectOneSession() {
  EXPECT_EQ(CountRequests("POST /install"), 1u);
  EXPECT_EQ(_stage.PushServer().Clients().size(), 3u);
  const std::int64_t before = ClientCoins();
  AnnounceFile("pushes/coin_gift.json");
  // A second session that also handled the push would add the gift twice and give 1'000'000.
  EXPECT_EQ(ClientCoins() - before, 500'000);
  EXPECT_EQ(_backend->Unanswered(), "");
}

}  // namespace qs::sandbox
