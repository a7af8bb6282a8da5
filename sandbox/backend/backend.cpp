/*
 * Answers the client's requests from features and from files, for whichever of the person's game
 * accounts is being played. Each account owns its features, routes, listeners and delayed actions,
 * while the server has one handler per route, which leads to Serve. Serve takes the lock, lets
 * Dispatch find the played account's best route, and only then carries out a change of account or
 * player that the route asked for. Announced events wait in a list until their channel is heard;
 * Step tries them again.
 */
#include "sandbox/backend/backend.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "base/clock.h"
#include "base/text.h"
#include "client/core/network/meridial_error.h"
#include "sandbox/backend/feature.h"
#include "sandbox/backend/startup.h"

namespace qs::sandbox {
namespace {

// A local static exists from its first use. The FeatureOf constants register from other files
// during static initialization, whose order across files is not fixed.
auto& FeatureFactories() {
  static std::map<std::type_index, std::unique_ptr<Feature> (*)(Backend&)> factories;
  return factories;
}

// The inbox's events name themselves in another member.
std::string NameOf(const Json& event) { return event["event"].Or(event["event_name"].Or("")); }

}  // namespace

void Backend::Register(std::type_index type, std::unique_ptr<Feature> (*make)(Backend&)) {
  FeatureFactories()[type] = make;
}

Backend::Backend(AnswerBook& server, PushScript& pushServer, Options options)
    : _server(server), _options(std::move(options)), _push(pushServer) {
  const std::lock_guard lock(_lock);  // a real server is already running
  for (const auto& file : std::filesystem::recursive_directory_iterator(_options.Folder)) {
    if (file.path().extension() != ".json") continue;
    _files[file.path().lexically_relative(_options.Folder)] = ReadJsonFile(file.path());
  }
  // The files must be loaded by now, because AddAccount and the features read them.
  StartNewPlayer();
  Get<Startup>().SetFault(_options.Fault);
}

// Defined here because the header only declares Feature, and destroying the accounts needs the
// complete type.
Backend::~Backend() = default;

void Backend::StartNewPlayer() {
  // This destroys the features with their routes and delayed actions, and leaves _account dangling
  // until AddAccount sets it.
  _accounts.clear();
  _announcements.clear();  // those that the former player has not heard yet
  SharedByAccounts.clear();
  AddAccount("other_player.json");
  // By its id, the client knows that a player is not the deleted one.
  const std::string id = std::to_string(2001 + 10 * _deactivatedTokens.size());
  // Added last, because AddAccount leaves _account at the newest account, which is then entered.
  // The first player has the id 2001, the one after a deactivated token 2011.
  AddAccount("player.json", {{"game_account_id", id}, {"name", "Guest " + id}});
  Enter(*_account);
}

void Backend::AddAccount(const std::string& file, const JsonObject& members) {
  Player owner(Merged(RawFile(file), members));
  // The count is the same for both accounts, so they share one token. The pointer taken next stays
  // valid when another account is added, because std::map does not move its elements.
  owner.Set("api_token", "sandbox-player-" + std::to_string(_deactivatedTokens.size() + 1));
  _account = &_accounts[owner.Get("game_account_id").As<std::string>()];
  _account->Owner = std::move(owner);
}

void Backend::Enter(GameAccount& account) {
  const DateTime now = DateTime::UtcNow();
  // Set before the entered account's Left is read, so entering the account that is already played
  // counts as zero seconds away.
  _account->Left = now;
  _account = &account;
  ++_visits;
  const auto secondsAway = static_cast<float>((now - account.Left).TotalSeconds());
  // On a return after 90 seconds, each feature catches up with one Step of 90. Delayed actions do
  // not; they go on with the time they had left.
  for (const auto& each : account.Features) each.second->Step(secondsAway);
  if (!account.Features.empty()) return;
  // The first visit builds all features. The answer files come last, because they fill only the
  // paths that the features have left free.
  for (const auto& each : FeatureFactories()) GetFeature(each.first);
  ServeAnswerFiles();
}

const Player& Backend::PlayerOf(const std::string& gameAccountId) const { return _accounts.at(gameAccountId).Owner; }

const AccountMarks& Backend::MarkAccounts() {
  std::vector<std::string> ids;
  for (const auto& each : _accounts) ids.push_back(each.first);
  return _marks.emplace(std::move(ids));
}

Json Backend::Marked(const Json& sent) {
  if (!_marks) return sent;
  // PlayAs takes effect only after the request, but the answer is already meant for the next
  // account and must carry that one's marks.
  const GameAccount& receiver = _nextAccount ? *_nextAccount : *_account;
  return _marks->Add(sent, receiver.Owner.Get("game_account_id").As<std::string>());
}

void Backend::PlayAs(const std::string& gameAccountId) { _nextAccount = &_accounts.at(gameAccountId); }

void Backend::ServeAnswerFiles() {
  std::set<std::string> routed;
  for (const auto& each : _account->Routes) routed.insert(each.second.Pattern.ServerPath());
  for (const auto& [name, content] : _files) {
    if (!name.starts_with("answers/")) continue;
    const std::string path = std::filesystem::path(name.substr(name.find('/'))).replace_extension();
    if (routed.contains(RoutePattern(path).ServerPath())) continue;
    Route(path, [this, path](const Request& request) { return Success(AnswerFor(path, request)); });
  }
}

Feature& Backend::GetFeature(std::type_index type) {
  // The empty entry goes in before the constructor runs. Constructors may call this again for
  // other features, and one that is asked for while its entry is still empty is part of a cycle,
  // which throws instead of recursing forever.
  const auto [entry, isNew] = _account->Features.try_emplace(type);
  if (const auto factory = FeatureFactories().find(type); isNew && factory != FeatureFactories().end()) {
    entry->second = factory->second(*this);
  }
  if (!entry->second) {
    throw InvalidOperationException(std::string(type.name()) + " has no FeatureOf, or is still being constructed");
  }
  return *entry->second;
}

void Backend::Deactivate(const std::string& token) {
  _deactivatedTokens.insert(token);
  _needsNewPlayer = true;  // not now, because the calling feature would be destroyed
}

void Backend::Step(float seconds) {
  const std::lock_guard lock(_lock);
  _push.Step(seconds);
  SendAnnouncements();
  // Collected first and run after the search, because an action may call After, which adds to the
  // list.
  std::vector<std::function<void()>> due;
  std::erase_if(_account->Delayed, [&](auto& each) {
    // An action set for 1 second runs in the second step of 0.5, when its time reaches 0.
    if ((each.first -= seconds) <= 0) due.push_back(each.second);
    return each.first <= 0;
  });
  for (const auto& each : due) each();
  for (const auto& each : _account->Features) each.second->Step(seconds);
}

void Backend::Call(const std::function<void()>& feature) {
  const std::lock_guard lock(_lock);
  feature();
}

void Backend::OpenRoute(const std::string& route, Handler handler) {
  const RoutePattern pattern(route);
  const std::string key = pattern.ServerRoute();
  if (!_account->Routes.emplace(key, RouteEntry{pattern, std::move(handler)}).second) {
    throw InvalidOperationException("The route " + route + " was added twice");
  }
  // Another account or a new player adds the same routes again, but the server gets each only
  // once, since Serve looks in the routes of the played account.
  if (_serverRoutes.insert(key).second) _server.Answer(key, [this](const SentRequest& sent) { return Serve(sent); });
}

// The client keeps its token longer than this backend runs, so any token is valid unless it was deactivated.
void Backend::Route(const std::string& route, Handler handler) {
  OpenRoute(route, [this, handler = std::move(handler)](const Request& request) {
    using network::MeridialError;
    const std::string token = request.Text("api_token");
    if (token.empty()) return Refusal(MeridialError::ParamApiTokenIsRequired, "The request has no token");
    if (_deactivatedTokens.contains(token)) return Refusal(MeridialError::UserWithGivenTokenNotFound, "No such player");
    return handler(request);
  });
}

// Any bearer token is valid, for the same reason.
void Backend::BearerRoute(const std::string& route, Handler handler) {
  OpenRoute(route, [handler = std::move(handler)](const Request& request) {
    const std::string* header = request.Sent.Headers.Find("Authorization");
    return header && Trim(*header).starts_with("Bearer ") ? handler(request) : ScriptedAnswer{.Status = 401};
  });
}

void Backend::DelayAnswers(std::function<double()> seconds) {
  // There is one interceptor, so this replaces an earlier one. If the function returns 2 and the
  // latency is 0.5, the answer comes 2.5 seconds later than its own delay.
  Intercept([seconds = std::move(seconds)](const SentRequest&, const auto& serve) {
    ScriptedAnswer answer = serve();
    answer.Seconds += seconds();
    return answer;
  });
}

ScriptedAnswer Backend::Serve(const SentRequest& request) {
  const std::lock_guard lock(_lock);
  const auto serve = [&] {
    ScriptedAnswer answer = Dispatch(request);
    // Both changes wait until Dispatch has returned, because a new player destroys the feature
    // whose handler was running. The account comes first: StartNewPlayer clears the accounts, and
    // _nextAccount would then point to a destroyed one.
    if (auto* next = std::exchange(_nextAccount, nullptr)) Enter(*next);
    if (std::exchange(_needsNewPlayer, false)) StartNewPlayer();
    return answer;
  };
  ScriptedAnswer answer = _interceptor ? _interceptor(request, serve) : serve();
  answer.Seconds += _options.Latency;
  return answer;
}

// The server's wildcards also match slashes, so the route is chosen again here.
const Backend::RouteEntry* Backend::FindRoute(const SentRequest& request) const {
  const RouteEntry* best = nullptr;
  for (const auto& [key, each] : _account->Routes) {
    // The fewest wildcards win: "/piggybanks/gold" is preferred to "/piggybanks/{type}" for a
    // request that fits both. In a tie, the first key in the map's order stays.
    if (each.Pattern.Match(request) && (!best || each.Pattern.Wildcards() < best->Pattern.Wildcards())) best = &each;
  }
  return best;
}

bool Backend::HasRoute(const std::string& method, const std::string& path) const {
  return FindRoute(Received(method, Host() + "/api" + path, {}, ""));
}

ScriptedAnswer Backend::Ask(const std::string& method, const std::string& path) {
  const std::string token = _account->Owner.Get("api_token").As<std::string>();
  // The path must not have a query yet. A change of account or player that the route asks for
  // waits for the next request through Serve.
  return Dispatch(Received(method, Host() + "/api" + path + "?api_token=" + token, {}, ""));
}

ScriptedAnswer Backend::Dispatch(const SentRequest& request) {
  const RouteEntry* best = FindRoute(request);
  if (!best) return NoteUnanswered(request, 404, "no route");
  try {
    // The features must get their own texts and ids back, without marks. An exception becomes a
    // 500 answer and a line in Unanswered, so it does not reach the server.
    return Answer(*best, _marks ? _marks->Remove(request) : request);
  } catch (...) {
    return NoteUnanswered(request, 500, FullTextOf(std::current_exception()));
  }
}

ScriptedAnswer Backend::Answer(const RouteEntry& route, const SentRequest& request) {
  ScriptedAnswer answer = route.Handle(Request(request, *route.Pattern.Match(request)));
  const std::string* type = answer.Headers.Find("Content-Type");
  // Only a type of exactly application/json is parsed and marked; other bodies pass unchanged.
  if (_marks && type && *type == "application/json") answer.Body = Marked(Json::Parse(answer.Body)).ToString();
  return answer;
}

ScriptedAnswer Backend::NoteUnanswered(const SentRequest& request, int status, const std::string& reason) {
  _unanswered += request.Method + ' ' + request.Path + ": " + reason + '\n';
  return {.Status = status, .Body = reason + '\n'};
}

std::string Backend::Unanswered() const {
  const std::lock_guard lock(_lock);
  return _server.Unexpected() + _unanswered;
}

Player Backend::CopyPlayer() const {
  const std::lock_guard lock(_lock);
  return _account->Owner;
}

void Backend::OnAnnounced(const std::string& eventName, std::function<void(const Json&)> listener) {
  _account->Listeners.emplace(eventName, std::move(listener));
}

void Backend::Announce(const Json& event) {
  const std::lock_guard lock(_lock);
  _announcements.push_back(event);
  SendAnnouncements();
}

// The features see an event only when it is sent. If they saw it earlier, the init answer would already contain a gift
// that the client then adds again.
void Backend::SendAnnouncements() {
  // The list is emptied first, because the loop puts waiting events back and a listener may call
  // Announce, which enters this method again.
  for (const Json& each : std::exchange(_announcements, {})) {
    const std::string channel = ChannelOf(each);
    if (!_push.IsHeard(channel)) {
      _announcements.push_back(each);
      continue;
    }
    // Filled only now, so "{now}" is the time of sending. The client gets the marked event, the
    // listeners the unmarked one.
    const Json event = Filled(each);
    _push.Publish(Marked(event), channel);
    const auto [first, last] = _account->Listeners.equal_range(NameOf(event));
    std::for_each(first, last, [&](const auto& listener) { listener.second(event); });
  }
}

std::string Backend::ChannelOf(const Json& event) const {
  const auto found = _account->Channels.find(NameOf(event));
  return found == _account->Channels.end() ? PushChannel::kPlayer : found->second;
}

void Backend::AddTo(const std::string& path, std::function<JsonObject(const Request&)> members) {
  RawFile("answers" + path + ".json");  // throws for a misspelt path
  _account->Additions.emplace(path, std::move(members));
}

Json Backend::AnswerFor(const std::string& path, const Request& request) const {
  Json answer = RawFile("answers" + path + ".json");
  const auto [first, last] = _account->Additions.equal_range(path);
  // Merged in the order in which they were added. Filling comes afterwards, so it also covers
  // placeholders in the additions.
  std::for_each(first, last, [&](const auto& addition) { answer = Merged(answer, addition.second(request)); });
  return Filled(answer);
}

Json Backend::File(const std::string& name) const { return Filled(RawFile(name)); }

// The reference stays valid, since _files does not change after the constructor.
const Json& Backend::RawFile(const std::string& name) const {
  const auto found = _files.find(name);
  if (found == _files.end()) throw IoException("There is no file " + _options.Folder + '/' + name);
  return found->second;
}

// Goes through objects and arrays down to the texts; member names stay as they are. A text must be
// exactly "{player}", "{name}" or "{now}" to be replaced, so "Hi {name}" is left alone, whereas
// "{host}" and "{socket}" are also replaced inside a longer text.
Json Backend::Filled(const Json& value) const {
  if (value.IsObject()) {
    JsonObject members;
    for (const auto& [name, each] : value.Members()) members[name] = Filled(each);
    return members;
  }
  if (value.IsArray()) {
    JsonArray items;
    for (const Json& each : value.Items()) items.push_back(Filled(each));
    return items;
  }
  if (!value.IsText()) return value;
  const auto text = value.As<std::string>();
  if (text == "{player}") return _account->Owner.ToJson();
  if (text == "{name}") return _account->Owner.Get("name");
  if (text.starts_with("{catalog ")) {
    for (const Json& each : RawFile("answers/payments/catalogs.json")["catalogs"].Items()) {
      if (text == "{catalog " + each["catalog_id"].As<std::string>() + '}') return each;
    }
    throw KeyNotFoundException("The shop does not have " + text);
  }
  if (text == "{now}") return Clock::Current()->UtcNow().ToIso();
  return ReplaceAll(ReplaceAll(text, "{host}", _options.Host), "{socket}", _options.Socket);
}

}  // namespace qs::sandbox
