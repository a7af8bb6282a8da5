#pragma once

#include <functional>
#include <list>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

#include "base/json.h"
#include "base/time.h"
#include "sandbox/backend/account_marks.h"
#include "sandbox/backend/fault.h"
#include "sandbox/backend/json_tools.h"
#include "sandbox/backend/new_player.h"
#include "sandbox/backend/player.h"
#include "sandbox/backend/push_channel.h"
#include "sandbox/backend/request.h"
#include "sandbox/backend/route_pattern.h"

namespace qs::sandbox {

class Feature;

// The stand-in backend, on a real server or a scripted one. It holds what the features share; see feature.h.
// A file in answers/ is served as it is unless a feature has a route for its path: answers/gdpr/status.json answers
// /api/gdpr/status. Nothing is saved when the program ends.
//
// The backend must outlive the server's last request.
class Backend {
 public:
  struct Options {
    std::string Host;    // "http://127.0.0.1:8080"
    std::string Socket;  // "ws://127.0.0.1:8080/"
    sandbox::Fault Fault = Fault::None;
    double Latency = 0;        // added to every answer, in seconds
    std::string Language;      // of a new player; empty keeps the one in player.json
    std::string BundleSource;  // empty keeps the one in config.json
    std::vector<std::string> Skins;
    std::vector<std::string> Flags;        // feature flags to switch on
    std::vector<std::string> Experiments;  // "name=variant"
    std::vector<std::string> Notices;      // those that wait at the start: the names of the files in notices/
    bool IsDailySpinDue = true;            // for a new player; otherwise it is due tomorrow
    bool HasTutorials = false;             // for a new player; otherwise he has completed them
    NewPlayerMeets NewPlayer = NewPlayerMeets::Nothing;
    std::optional<long> Coins;              // of a new player; absent keeps those in player.json
    std::optional<long> CardSeasonSeconds;  // until the end of the season of cards; absent is two months
    std::optional<long> OverdriveSeconds;   // how long the cards' event lasts, if there is one
    std::optional<long> StrikesSeconds;     // until the strikes end; absent is most of a day
    std::optional<long> SeasonSeconds;      // until the season ends; absent is two months
    bool IsSeasonNew = false;               // the client has still to introduce the season
    bool RunsSinceMidnight = false;         // so that the jackpots are no lower after the program is started again
    std::string Folder = "sandbox/backend";
  };
  using Handler = std::function<ScriptedAnswer(const Request&)>;

  Backend(AnswerBook& server, PushScript& pushServer, Options options);
  Backend(const Backend&) = delete;
  ~Backend();

  // These five are thread-safe.

  void Step(float seconds);
  // Sends an event that a person or a test made up. It waits until the client listens to the event's channel, and then
  // also goes to the features' OnAnnounced listeners.
  void Announce(const Json& event);
  // The requests that had no route or whose route threw, and the client's mistakes, a line each.
  std::string Unanswered() const;
  Player CopyPlayer() const;

  // Calls a feature between two requests, for another company's server.
  void Call(const std::function<void()>& feature);

  // The rest is for features, and for tests without a server thread.

  // Adds a route that requires the player's API token. RoutePattern describes the notation. Throws if it exists.
  void Route(const std::string& route, Handler handler);
  // Requires a bearer token instead, as the gateway does.
  void BearerRoute(const std::string& route, Handler handler);
  // Requires no token.
  void OpenRoute(const std::string& route, Handler handler);

  // A JSON file below sandbox/backend, such as "faults/blocked.json". In its texts, "{host}", "{socket}", "{now}",
  // "{name}" and "{player}" are replaced by their current values, and "{catalog NAME}" by what the shop has under this
  // catalog_id.
  Json File(const std::string& name) const;
  // Adds members to an answer that several features share, such as "/init" or "/game_updates". They are Merged into
  // the answer file, so {"settings": {"feature_flags": [...]}} appends flags. They may use the same placeholders.
  void AddTo(const std::string& path, std::function<JsonObject(const Request&)> members);
  // The answer file of this path, with the members that features have added.
  Json AnswerFor(const std::string& path, const Request& request) const;

  // Sends an event about a change that the feature has made. It is lost if the client is not listening.
  void Publish(const Json& event) { _push.Publish(Marked(event), ChannelOf(event)); }
  // Lets a feature make its state agree with announced events of this name. Published events do not call the listener.
  void OnAnnounced(const std::string& eventName, std::function<void(const Json&)> listener);
  // Sends events of this name on another channel than the player's.
  void UseChannel(const std::string& eventName, std::string channel) {
    _account->Channels[eventName] = std::move(channel);
  }
  PushChannel& Push() { return _push; }

  // For what the player must not know at once. The action is dropped with the account's features.
  void After(float seconds, std::function<void()> action) {
    _account->Delayed.emplace_back(seconds, std::move(action));
  }

  // For a feature that answers a request although a correct client would not send it.
  void NoteMistake(const std::string& mistake) { _unanswered += mistake + '\n'; }

  const Options& GetOptions() const { return _options; }
  const std::string& Host() const { return _options.Host; }
  Player& GetPlayer() { return _account->Owner; }
  // Another feature. Also works in a feature's constructor, unless two constructors ask for each other.
  template <class T>
  T& Get() {
    return static_cast<T&>(GetFeature(typeid(T)));
  }
  // Passes every request to this function, which can call `serve` or not, and can change the answer: for a test that
  // simulates a bad network.
  using Interceptor = std::function<ScriptedAnswer(const SentRequest&, const std::function<ScriptedAnswer()>& serve)>;
  void Intercept(Interceptor interceptor) { _interceptor = std::move(interceptor); }
  // Whether there is a route for a method and a path: "GET", "/piggybanks/{type}".
  bool HasRoute(const std::string& method, const std::string& path) const;
  // Answers a request that the player could send now. The interceptor does not see it.
  ScriptedAnswer Ask(const std::string& method, const std::string& path);
  // Delays every answer by the seconds that the function returns, besides the latency in the options.
  void DelayAnswers(std::function<double()> seconds);
  // Rejects this API token from now on. After the current request, all game accounts start afresh.
  void Deactivate(const std::string& token);

  // The person has two game accounts: the one in player.json, with which every start begins, and the one in
  // other_player.json. Each has its own features.
  const Player& PlayerOf(const std::string& gameAccountId) const;
  int Visits() const { return _visits; }  // rises when the client changes to another account
  // After the current request, the same API token belongs to this account.
  void PlayAs(const std::string& gameAccountId);
  // From now on, gives each account its own texts, amounts, ids and token.
  const AccountMarks& MarkAccounts();
  // What belongs to the person, so that the features of both accounts see it.
  JsonObject SharedByAccounts;

  // Called by FeatureOf.
  static void Register(std::type_index type, std::unique_ptr<Feature> (*make)(Backend&));

 private:
  struct RouteEntry {
    RoutePattern Pattern;
    Handler Handle;
  };
  struct GameAccount {
    Player Owner;
    std::map<std::type_index, std::unique_ptr<Feature>> Features;  // empty until the account is played
    std::map<std::string, RouteEntry> Routes;
    std::multimap<std::string, std::function<JsonObject(const Request&)>> Additions;
    std::multimap<std::string, std::function<void(const Json&)>> Listeners;
    std::map<std::string, std::string> Channels;  // by event name
    std::list<std::pair<float, std::function<void()>>> Delayed;
    DateTime Left;  // when the player changed to another account
  };

  void StartNewPlayer();
  void AddAccount(const std::string& file, const JsonObject& members = {});
  void Enter(GameAccount& account);
  void ServeAnswerFiles();
  Feature& GetFeature(std::type_index type);
  ScriptedAnswer Serve(const SentRequest& request);
  ScriptedAnswer Dispatch(const SentRequest& request);
  const RouteEntry* FindRoute(const SentRequest& request) const;
  ScriptedAnswer Answer(const RouteEntry& route, const SentRequest& request);
  ScriptedAnswer NoteUnanswered(const SentRequest& request, int status, const std::string& reason);
  void SendAnnouncements();
  std::string ChannelOf(const Json& event) const;
  Json Marked(const Json& sent);
  const Json& RawFile(const std::string& name) const;
  Json Filled(const Json& value) const;

  AnswerBook& _server;
  const Options _options;
  Interceptor _interceptor;
  PushChannel _push;
  std::map<std::string, Json> _files;
  std::optional<AccountMarks> _marks;

  mutable std::recursive_mutex _lock;  // recursive, because a route may call Announce
  std::set<std::string> _serverRoutes;
  std::set<std::string> _deactivatedTokens;
  int _visits = 0;
  std::vector<Json> _announcements;
  std::string _unanswered;
  bool _needsNewPlayer = false;
  GameAccount* _nextAccount = nullptr;

  // Replaced for each new player.
  std::map<std::string, GameAccount> _accounts;  // by id
  GameAccount* _account = nullptr;               // the one that is played
};

}  // namespace qs::sandbox
