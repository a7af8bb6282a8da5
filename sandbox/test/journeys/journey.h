#pragma once

#include <gmock/gmock.h>

#include <cstdint>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "base/task.h"
#include "client/boot/testing/client_stage.h"
#include "engine/testing/device/fake_preferences.h"
#include "engine/testing/device/temporary_folder.h"
#include "sandbox/backend/backend.h"
#include "sandbox/phone/ad_network.h"
#include "sandbox/phone/phone.h"
#include "sandbox/phone/play_store.h"
#include "sandbox/phone/social_sign_in.h"

namespace qs::sandbox {

class CounterWatch;
class ReelsPages;
class SecretWatch;

// What outlives a killed client: its files, the phone's store and the backend.
struct World {
  const TemporaryFolder Files;  // the same for each run, because the client remembers absolute paths
  const TemporaryFolder FilesAtTheKill;
  std::map<std::string, IPreferences::Value> Preferences;
  JsonObject SharedByAccounts;
  std::optional<Player> Owner;  // absent before the first kill
};

// The whole client with the sandbox's backend and content, as in ./play, but on the test's clock.
//
// A journey fails if a request had no route, a route threw, a view had no template, the client logged an error that the
// test did not declare with _stage.ExpectError, a counter showed more than the player has, or a secret is in the
// client's log or files. Routes are written as in the backend: "/init", "GET /piggybanks/{type}".
class Journey : public testing::Test {
 protected:
  using Place = Part::Place;

  Journey();
  // Another run of the client in the same world, which must outlive this one.
  explicit Journey(const World& world);
  ~Journey() override;

  void KillIn(World& world);

  // The backend exists before the client starts, so a test can prepare the player and the features first.
  Backend& GetBackend() { return *_backend; }
  Player& GetPlayer() { return _backend->GetPlayer(); }
  Phone& GetPhone() { return *_phone; }
  PlayStore& GetStore() { return *_phone->Store; }
  SocialSignIn& GetSignIn() { return *_phone->SignIn; }
  AdNetwork& GetAds() { return *_phone->Ads; }
  template <class T>
  T& GetFeature() {
    return _backend->Get<T>();
  }

  void Start(Fault fault = Fault::None);
  // Waits until the lobby is open, the push channel is subscribed, the counters have settled and no banner is shown.
  void ReachLobby(Place asked = Place::current());
  void StartToLobby(Place asked = Place::current());
  // Ends in the lobby.
  void SoftRestart(Place asked = Place::current());
  // Sends the application to the background, and brings it back after this time.
  void StayInBackground(int seconds);

  void WaitForWords(const std::string& words, float seconds = 60, Place asked = Place::current());
  // Returns false also if the part does not exist.
  bool CanTap(const Part& part);
  // Waits until the part exists and can be tapped, then taps it.
  void Tap(const Part& part, float seconds = 60);
  // Waits until the part can be tapped, and returns the place for the finger.
  Vector2 FindPlace(const Part& part);
  // A tap so quick that it begins and ends within a frame.
  void TapWithinAFrame(Vector2 place);
  // Taps as quickly as a player can. The client may ignore the second tap, which it doesn't do otherwise in tests.
  void DoubleTap(const Part& part, int taps = 2);
  // Drags the lobby's strip to the game's tile and taps it. Returns once the tile has expanded.
  void ExpandTile(int gameId, Place asked = Place::current());
  // Expands the game's tile and taps its play button. Returns once the game's loading screen is open.
  void OpenGameByTaps(int gameId, Place asked = Place::current());
  // Each game draws its own home button, which works also during a round.
  void TapHomeInGame();

  // Runs frames until the task is done. Returns its result, or throws its failure.
  template <class T>
  T Await(const Task<T>& task, Place asked = Place::current()) {
    _stage.WaitUntil([&] { return task.IsDone(); }, 60, asked);
    return task.Result();
  }

  // Announces an event, or one in a file such as "pushes/coin_gift.json", and gives the client a second to react.
  void Announce(const JsonObject& event);
  void AnnounceFile(const std::string& name);
  // Answers the next request on the route without calling the backend. The client retries some failures, such as
  // status 503, by itself; it does not retry the default one.
  void FailOnce(const std::string& route, ScriptedAnswer answer = {.Status = 400});
  // The backend does what is asked on the route, but its next answers get lost, or all arrive late. Each call replaces
  // the interceptor of the backend.
  void LoseAnswers(const std::string& route, int count = std::numeric_limits<int>::max());
  void DelayAnswers(const std::string& route, double seconds);
  std::size_t CountRequests(const std::string& route);
  // How often the client has told the marketing's backend something with these words, such as "[type]=openApp".
  std::size_t CountPayloads(const std::string& words);

  // True if nothing covers the lobby, and its games are there.
  bool IsInLobby();
  // Leaves whatever is open as a player would, without buying anything. Fails the test if there is no way out.
  void FindBackToTheLobby();
  // Taps a button that closes or confirms something, if there is one.
  void TapAnExit();
  // The balances that differ from the backend's, a line each.
  std::string WrongBalances();
  // The backend's coin balance as the client knows it.
  std::int64_t ClientCoins();
  // Expects that the top bar shows the backend's coin balance.
  void ExpectBackendsBalance();
  // Expects one installation, one connection to each push server, and that an event is handled once. Gives the player
  // coins to do so.
  void ExpectOneSession();

 private:
  explicit Journey(const std::string& files);

  std::optional<Backend> _backend;  // declared first, because it must outlive the stage
  std::shared_ptr<Phone> _phone;

 protected:
  app::ClientStage _stage;
  std::shared_ptr<ReelsPages> _pages;  // of the script games
  const std::shared_ptr<SecretWatch> _secrets;
  std::shared_ptr<CounterWatch> _counters;
};

}  // namespace qs::sandbox
