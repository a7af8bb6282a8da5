#include "sandbox/play.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <memory>
#include <new>
#include <optional>
#include <thread>

#include "base/clock.h"
#include "base/container.h"
#include "base/format.h"
#include "base/promise.h"
#include "base/scope_guard.h"
#include "base/task.h"
#include "client/boot/application.h"
#include "client/core/app/application_configuration_storage.h"
#include "client/core/app/ui_state_model.h"
#include "client/core/network/push/messaging_model.h"
#include "client/features/slots/slot_game_loader.h"
#include "engine/device/install.h"
#include "engine/device/preferences.h"
#include "engine/device/sdl_device.h"
#include "engine/engine.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/input/input_system.h"
#include "engine/input/virtual_keyboard.h"
#include "engine/input/virtual_screen.h"
#include "engine/log/engine_log.h"
#include "engine/media/silent_audio_output.h"
#include "engine/net/beast_socket_factory.h"
#include "engine/net/curl_transport.h"
#include "engine/net/network.h"
#include "engine/net/url.h"
#include "engine/platform.h"
#include "engine/testing/device/fake_java_bridge.h"
#include "engine/testing/device/temporary_folder.h"
#include "engine/waits.h"
#include "sandbox/games/native_libraries.h"
#include "sandbox/games/reels_pages.h"
#include "sandbox/local_backend.h"
#include "sandbox/options.h"
#include "sandbox/phone/attribution_sdk.h"
#include "sandbox/phone/browser_tab.h"
#include "sandbox/phone/phone.h"
#include "sandbox/phone/phone_notifications.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"
#include "sandbox/walk/frame_costs.h"
#include "sandbox/walk/hand.h"
#include "sandbox/walk/rounds.h"
#include "sandbox/walk/spree.h"
#include "sandbox/walk/walk.h"
#include "sandbox/window/window.h"

namespace qs::sandbox {
namespace {

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<float>;

constexpr Seconds kFrame(1.0f / 60);
constexpr double kSecondsToSettle = 3;  // after the last tap
constexpr std::uint16_t kAnyPort = 0;
constexpr std::uint16_t kUsualPort = 8081;

volatile std::sig_atomic_t interrupted = 0;

void Say(const std::string& line) {
  std::puts(line.c_str());
  std::fflush(stdout);
}

// Goes on from the device's clock, but with the frames, which may come faster than in real time.
class FrameClock final : public qs::Clock {
 public:
  DateTime UtcNow() const override { return _utcStart + TimeSpan(_ticks); }
  TimeSpan Monotonic() const override { return _monotonicStart + TimeSpan(_ticks); }
  void Advance(Seconds seconds) { _ticks += static_cast<std::int64_t>(seconds.count() * TimeSpan::kTicksPerSecond); }

 private:
  const DateTime _utcStart = Current()->UtcNow();
  const TimeSpan _monotonicStart = Current()->Monotonic();
  std::atomic<std::int64_t> _ticks = 0;
};

// Calls `step` once a frame with the elapsed seconds, until it returns false. If time may pass faster, each frame lasts
// equally long for the client, however busy the machine is, and `speed` says how soon the next one follows.
template <class Speed, class Step>
void RunFrames(const Options& options, Speed speed, Step step) {
  const auto clock = options.Speed > 1 ? std::make_shared<FrameClock>() : nullptr;
  if (clock) qs::Clock::Use(clock);
  auto before = Clock::now();
  for (long frame = 0; !interrupted && (options.Frames == 0 || frame < options.Frames); ++frame) {
    // As a float, a point in time would be milliseconds off.
    std::this_thread::sleep_until(before + std::chrono::duration_cast<Clock::duration>(kFrame) / speed());
    const auto now = Clock::now();
    const Seconds elapsed = now - std::exchange(before, now);
    if (clock) clock->Advance(kFrame);
    if (!step((clock ? kFrame : elapsed).count())) return;
  }
}

void Serve(const Options& options) {
  const std::string host =
      ReadJsonFile(JoinPath(options.Content, "streaming_assets/config.json"))["meridialHost"].Or("");
  const auto address = Url::Parse(host);
  if (!address) throw ArgumentException("config.json has no address as its meridialHost");
  LocalBackend backend(options, address->Port);
  Say("The backend listens at " + backend.Url() + "; what is posted to /push goes to the player.");
  const auto speed = [&] { return options.Speed; };
  RunFrames(options, speed, [&](float seconds) {
    for (const std::string& line : backend.Step(seconds)) Say(line);
    return true;
  });
}

// The client, with the engine and the platform services that it runs on.
class Client : public Object {
 public:
  // Without a backend, it asks the one in config.json.
  Client(const Options& options, LocalBackend* backend) : _options(options), _backend(backend) {}

  void Start() {
    InstallMachine();
    StartEngine();
    if (!_options.IsHeadless && Window::HasDisplay()) {
      _window = Make<Window>(_screen);
    } else if (!_options.IsHeadless) {
      Say("There is no display, so no window opens.");
    }
    if (!_options.Link.empty()) _engine->OpenLink("quellstar://open?" + _options.Link);
    _canAsk = _window && !_options.Walks && _options.Rounds == 0 && !_options.Spree;
    _application = Make<app::Application>(*_engine);
    _application->Start();
    _uiState = &_application->GetContainer().Get<app::IUIStateModel>();
    _uiState->StateChanged += {this, &Client::OnStateChanged};
  }

  // Requests take real time, so the client must not run into its timeouts meanwhile.
  long Speed() const { return _requests->IsBusy() ? 1 : _options.Speed; }

  // Returns false when the run should end.
  bool Step(float seconds) {
    if (_window) _window->Poll(*_engine);
    IPhoneQuestion* const asked = _phone->Asked();
    _engine->Pause(asked || _isInBrowser || (_window && _window->IsMinimized()));
    if (asked) {
      Ask(*asked);
    } else if (_isInBrowser) {
      AskToReturn();
    }
    if (_engine->IsPaused()) return !_engine->HasQuit();
    _costs.Measure([&] { _engine->Step(seconds); });
    if (_gameToOpen != 0 && _hasSeenLobby) {
      _application->GetContainer().Get<slots::ISlotGameLoader>().OpenGame(
          static_cast<int>(std::exchange(_gameToOpen, 0)));
    }
    const bool findsLobby = _options.Walks || _options.Rounds > 0;        // and fails without it
    const bool isInGame = _uiState->GetActiveStatus(app::UIState::Game);  // a new player's tutorial starts there
    const bool isAsked = !_options.Notices.empty();                       // before the lobby opens
    if ((_hasSeenLobby || findsLobby || isInGame || isAsked) && !std::exchange(_hasBegunToPlay, true))
      Spawn(PlayByItself());
    if (_window) _window->Show(_engine->GetScene());
    return !_engine->HasQuit() && !(_options.EndsAtLobby && _hasSeenLobby) && !_isDone;
  }

  // Quits the engine. Returns whether the run succeeded.
  bool End() {
    if (!_options.Screenshot.empty() && !_options.Walks) SaveScreenshotAs(_options.Screenshot);
    _engine->Quit();
    const bool missesLobby =
        _options.ExpectsLobby && (!_hasSeenLobby || _uiState->GetActiveStatus(app::UIState::Error));
    if (missesLobby) Say(_hasSeenLobby ? "An error popup covers the lobby." : "The lobby did not open.");
    const bool missesWalk = _options.Walks && !_hasWalked;
    if (missesWalk) Say("The walk did not reach its end.");
    if (_errors > 0) Say("Errors in the log: " + std::to_string(_errors));
    return !missesLobby && !missesWalk && _errors == 0;
  }

 private:
  Folders ChooseFolders() {
    if (!_options.IsFresh) return Folders::OfUser("quellstar", _options.Content);
    Folders folders = Folders::Below(_freshHome.emplace().Path());
    folders.InstalledData = _options.Content;
    folders.StreamingAssets = JoinPath(_options.Content, "streaming_assets");
    return folders;
  }

  void InstallMachine() {
    const Folders folders = ChooseFolders();
    const auto device = InstallDevice(folders);
    device->AssumeReachability(NetworkReachability::LocalAreaNetwork);
    device->UrlOpened += {this, [this](const std::string&) { _isInBrowser = true; }};
    BecomePhone(device->Facts);
    Platform::Use<IJavaBridge>(_java);
    _phone = Make<Phone>(_java, folders.Persistent);
    for (const std::string& each : _options.Redeemed) _phone->Store->Redeem(each);
    _phone->SignIn->Preset = _options.SignIns;
    if (_options.TappedPush) _phone->Notifications->TapPush(*_options.TappedPush);
    _phone->Ads->Preset = _options.Ads;
    if (_backend) {
      _phone->Ads->Watched += std::bind_front(&LocalBackend::RewardAd, _backend);
      _phone->Browser->Judged += std::bind_front(&LocalBackend::JudgeAge, _backend);
    }
    UseNativeLibraries();
    ReelsPages::Install();
    if (_options.IsHeadless) Platform::Use<IAudioOutput>(std::make_shared<SilentAudioOutput>());
    Platform::Get<IPreferences>().SetText(app::ApplicationConfigurationStorage::MeridialUrlOverrideKey,
                                          _backend ? _backend->Url() : "");
    auto& log = Platform::Get<IEngineLog>();
    log.SetConsoleEnabled(_options.IsVerbose);
    log.MessageReceivedThreaded += {this, &Client::OnLogged};
    // The client tells the player of a failure that is logged, but not of these.
    BasePromise::OnCallbackException += {this, &Client::OnUnloggedFailure};
    UnobservedTaskFailures() += {this, &Client::OnUnloggedFailure};

    _screen = std::make_shared<VirtualScreen>(_options.Width, _options.Height);
    const auto [shorter, longer] = std::minmax(_options.Width, _options.Height);
    if (_options.IsPortrait) _screen->Resize(shorter, longer);
    if (_screen->Height() > _screen->Width()) _screen->KeepShape();  // the client asks for landscape at once
    Platform::Use<IScreen>(_screen);
    Platform::Use<IOnScreenKeyboard>(std::make_shared<VirtualKeyboard>(false));
  }

  static void BecomePhone(DeviceFacts& facts) {
    facts.Platform = RuntimePlatform::Android;
    facts.OperatingSystem = "Android OS 13 / API-33";
  }

  // Shows the question for one frame. If nobody is there to answer, it gets the usual answer.
  void Ask(IPhoneQuestion& asked) {
    // The store's own Preset would decide without pausing the client, which asks for its purchases when it returns.
    if (_options.Payments && &asked == _phone->Store.get()) return _phone->Store->Decide(*_options.Payments);
    const std::optional<std::size_t> pressed =
        _canAsk ? _window->Ask(_engine->GetScene(), asked.Question(), asked.Answers()) : 0;
    if (pressed) asked.Answer(*pressed);
  }

  // The browser has a window of its own here, so the client cannot see when the player has finished there.
  void AskToReturn() {
    _isInBrowser = _canAsk && !_window->Ask(_engine->GetScene(), "Your browser shows a page.", {"Back to the game"});
  }

  Task<> PlayByItself() {
    if (_options.Taps.empty() && !_options.Walks && _options.Rounds == 0 && !_options.Spree) co_return;
    const ScopeGuard end([this] { _isDone = _options.IsHeadless && _options.Frames == 0; });  // also after a failure
    auto& input = _engine->Get<InputSystem>();
    input.AllowSecondTaps();
    const auto hand = Make<Hand>(*_engine);
    for (const std::string& part : _options.Taps) co_await hand->Tap(part);
    if (_options.Rounds > 0) co_await Make<Rounds>(*_engine, _costs, Say)->Run(_options.Rounds);
    if (_options.Spree) {
      const auto& messaging = _application->GetContainer().Get<network::push::IMessagingModel>();
      co_await WaitUntil([&] { return messaging.IsConnectedAndSubscribed(); });  // so that no offer comes too late
      co_await Make<Spree>(*_engine, Say)->Run(*_options.Spree);
    }
    if (_options.Walks) co_await WalkAround();
    input.AllowSecondTaps(false);  // from now on, a person may play
    if (!_options.Walks) co_await Delay(TimeSpan::FromSeconds(kSecondsToSettle));
  }

  Task<> WalkAround() {
    const auto walk = Make<Walk>(
        *_engine, [this] { return _backend->Coins(); },
        [this](const std::string& name, const std::string& words) { ShowStep(name, words); });
    try {
      co_await walk->Run();
      _hasWalked = true;
    } catch (const StageException& failure) {
      ShowStep("failure", failure.Message());
    }
  }

  void ShowStep(const std::string& name, const std::string& words) {
    Say(Format("{0}. {1}", ++_steps, words));
    if (_options.Screenshot.empty()) return;
    std::filesystem::create_directories(_options.Screenshot);
    SaveScreenshotAs(JoinPath(_options.Screenshot, Format("{0:D2}-{1}.png", _steps, name)));
  }

  void SaveScreenshotAs(const std::string& file) const { SaveScreenshot(_engine->GetScene(), *_screen, file); }

  void StartEngine() {
    _engine = Make<Engine>();
    _engine->Failed() += [](const std::exception_ptr& failure) {
      Platform::Get<IEngineLog>().Failure(failure);
      EndWithoutMemory(failure);
    };
    UseNetwork(*_engine, _requests, std::make_shared<BeastSocketFactory>());
    // Save the preferences on pause and on quit, because the process may be killed afterwards.
    _engine->Paused += [](bool isPaused) {
      if (isPaused) Platform::Get<IPreferences>().Save();
    };
    _engine->Quitting += [] { Platform::Get<IPreferences>().Save(); };
    _engine->LinkOpened += {_phone->Attribution.get(), &AttributionSdk::OpenLink};
  }

  void OnLogged(const LogMessage& message) {
    if (message.Kind == LogKind::Log || message.Kind == LogKind::Warning) return;
    ++_errors;
    if (!_options.IsVerbose) std::fprintf(stderr, "%s\n", message.Text.c_str());
  }

  void OnUnloggedFailure(std::exception_ptr failure) {
    ++_errors;
    std::fprintf(stderr, "%s\n", FullTextOf(failure).c_str());
    EndWithoutMemory(failure);
  }

  // As a phone ends a program that needs more than it has.
  static void EndWithoutMemory(const std::exception_ptr& failure) {
    if (As<std::bad_alloc>(failure)) std::terminate();
  }

  void OnStateChanged(app::UIState, app::UIState to) {
    if (to != app::UIState::Lobby || std::exchange(_hasSeenLobby, true)) return;
    const auto taken = std::chrono::duration_cast<std::chrono::milliseconds>(Clock::now() - _started);
    Say("The lobby opened after " + std::to_string(taken.count()) + " ms.");
  }

  const Options& _options;
  LocalBackend* const _backend;
  const Clock::time_point _started = Clock::now();
  std::atomic<int> _errors = 0;
  bool _hasSeenLobby = false;
  long _gameToOpen = _options.GameId;
  bool _hasBegunToPlay = false;
  bool _canAsk = false;  // whether a person plays
  bool _isInBrowser = false;
  FrameCosts _costs;
  int _steps = 0;  // of the walk
  bool _hasWalked = false;
  bool _isDone = false;
  std::optional<TemporaryFolder> _freshHome;
  const std::shared_ptr<FakeJavaBridge> _java = std::make_shared<FakeJavaBridge>();
  const std::shared_ptr<CurlTransport> _requests = std::make_shared<CurlTransport>();
  std::shared_ptr<Phone> _phone;
  std::shared_ptr<VirtualScreen> _screen;
  std::shared_ptr<Engine> _engine;
  std::shared_ptr<Window> _window;
  std::shared_ptr<app::Application> _application;
  app::IUIStateModel* _uiState = nullptr;
};

// The web cache knows files by their URL, so it only helps if the next run's backend has the same port.
void StartOwnBackend(const Options& options, std::optional<LocalBackend>& backend) {
  try {
    backend.emplace(options, options.IsFresh ? kAnyPort : kUsualPort);
  } catch (const IoException&) {
    backend.emplace(options, kAnyPort);
  }
}

bool RunClient(const Options& options) {
  std::optional<LocalBackend> backend;
  if (options.HasBackend) {
    StartOwnBackend(options, backend);
    Say("The backend listens at " + backend->Url() + "; what is posted to /push goes to the player.");
  }
  const auto client = Make<Client>(options, backend ? &*backend : nullptr);
  client->Start();
  const auto speed = [&] { return client->Speed(); };
  RunFrames(options, speed, [&](float seconds) {
    if (backend) backend->Step(seconds);
    return client->Step(seconds);
  });
  return client->End();
}

}  // namespace

bool Play(const Options& options) {
  for (const int signal : {SIGINT, SIGTERM}) std::signal(signal, [](int) { interrupted = 1; });
  if (options.HasClient) return RunClient(options);
  Serve(options);
  return true;
}

}  // namespace qs::sandbox
