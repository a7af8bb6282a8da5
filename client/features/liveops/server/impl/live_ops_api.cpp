/*
 * Turns each call of a live event's game into an HTTP request and hands it to the shared HTTP
 * client, which returns the answer as a task. The session supplies the host, token, account and
 * event id. Small helpers build the kinds of request: parameters in the query, a form, or a JSON
 * body with a signature for plays and saved data. Calls without a useful answer go through Tell,
 * the others through Send.
 */
#include "client/features/liveops/server/live_ops_api.h"

#include <utility>

#include "api/event_server/records.h"
#include "api/runtime/header_names.h"
#include "api/runtime/http_client.h"
#include "base/json.h"
#include "base/object.h"
#include "engine/device/base64.h"
#include "engine/device/hashes.h"

namespace qs::liveops {
namespace {

using namespace api::event_server;
using api::HttpMethod;
using api::HttpRequest;

std::int64_t UnixMilliseconds() { return DateTime::UtcNow().ToUnixMilliseconds(); }

// Quotes and escapes a text, so that it can be put into JSON that is assembled by hand.
std::string Quoted(std::string text) { return Json(std::move(text)).ToString(); }

class LiveOpsApi final : public Object, public ILiveOpsApi {
 public:
  // Trailing slashes are removed from the host because each path begins with one and is simply
  // appended to it.
  LiveOpsApi(LiveOpsSession session, std::shared_ptr<api::IHttpClient> client)
      : _session(std::move(session)), _client(std::move(client)) {
    while (_session.Host.ends_with('/')) _session.Host.pop_back();
  }

  Task<Event> GetInstance(CancellationToken cancellation) override {
    return Send<IEvent>(AboutEvent(HttpMethod::Get, "/events/instance"), std::move(cancellation));
  }

  Task<Event> ResetEvent(CancellationToken cancellation) override {
    return Send<IEvent>(AboutEvent(HttpMethod::Post, "/events/replay"), std::move(cancellation));
  }

  // The activity belongs to the session's event, whereas Trade takes the event id from its caller.
  Task<Event> ResetActivity(std::int64_t activityId, CancellationToken cancellation) override {
    auto request = Form("/activities/reset", _session.EventId);
    request->AddFormParameter("activity_id", std::to_string(activityId));
    return Send<IEvent>(std::move(request), std::move(cancellation));
  }

  Task<Event> Trade(std::int64_t eventId, std::int64_t collectibleId, std::int64_t quantity,
                    CancellationToken cancellation) override {
    auto request = Form("/collectibles/trade", eventId);
    request->AddFormParameter("collectible_id", std::to_string(collectibleId));
    request->AddFormParameter("quantity", std::to_string(quantity));
    return Send<IEvent>(std::move(request), std::move(cancellation));
  }

  Task<std::shared_ptr<ICollectRewardResponse>> CollectReward(std::vector<std::int64_t> uncollectedRewardIds,
                                                              CancellationToken cancellation) override {
    auto request = AboutPlayer(HttpMethod::Post, "/rewards/collect");
    // The parameter is repeated for each id, and the brackets in its name mark a list: ids 5 and 7
    // give two parameters of the same name. An empty list adds none.
    for (const std::int64_t each : uncollectedRewardIds) {
      request->AddQueryParameter("uncollected_reward_id[]", std::to_string(each));
    }
    return Send<ICollectRewardResponse>(std::move(request), std::move(cancellation));
  }

  Task<std::shared_ptr<ICollectDailyRewardResponse>> CollectItemGenerator(CancellationToken cancellation) override {
    return Send<ICollectDailyRewardResponse>(AboutEvent(HttpMethod::Post, "/events/item_generator/collect"),
                                             std::move(cancellation));
  }

  Task<Plays> Play(std::int64_t eventId, std::int64_t miniGameId, Results results, std::string data,
                   std::string signingKey, CancellationToken cancellation) override {
    // Taken once, because the signed text and the body must carry the same timestamp for the
    // signature to match.
    const std::int64_t timestamp = UnixMilliseconds();
    std::string resultsText;
    JsonArray lists;
    // The results are gathered in two forms in one pass: nested lists for the body, and one flat
    // text for the signature, in which the borders between lists do not show.
    for (const auto& list : results) {
      JsonArray items;
      for (const PlayResult& each : list) {
        // A result of type "action" with value "Coins_1" adds "typeactionvalueCoins_1". The order
        // of the results matters, since it changes the signature.
        resultsText += "type" + each.Type + "value" + each.Value;
        items.push_back(JsonObject{{"type", each.Type}, {"value", each.Value}});
      }
      lists.push_back(std::move(items));
    }
    // The names and values are joined without separators, with the parts for plays between the
    // common start and end.
    const std::string signedText =
        SignedStart(data) + "minigame_id" + std::to_string(miniGameId) + "results" + resultsText + SignedEnd(timestamp);
    // The signing key is not part of the body; just the HMAC made with it is sent, as hex digits.
    const JsonObject body{{"data", data},
                          {"event_id", eventId},
                          {"game_account_id", _session.GameAccountId},
                          {"token", _session.Token},
                          {"minigame_id", miniGameId},
                          {"results", std::move(lists)},
                          {"signature", ToHex(HmacMd5(signingKey, signedText))},
                          {"timestamp", timestamp}};
    // Callers get an empty list instead of null when the answer holds no record.
    const auto played = co_await Send<const Plays>(WithBody("/minigames/play", body), std::move(cancellation));
    co_return played ? *played : Plays();
  }

  Task<> SaveData(std::int64_t eventId, std::int64_t collectionId, std::string data, std::string signingKey,
                  CancellationToken cancellation) override {
    const std::int64_t timestamp = UnixMilliseconds();
    // Same scheme as for a play, with the collection id as the only part between the common start
    // and end.
    const std::string signedText =
        SignedStart(data) + "collection_id" + std::to_string(collectionId) + SignedEnd(timestamp);
    const JsonObject body{{"data", data},
                          {"event_id", eventId},
                          {"game_account_id", _session.GameAccountId},
                          {"token", _session.Token},
                          {"collection_id", collectionId},
                          {"signature", ToHex(HmacMd5(signingKey, signedText))},
                          {"timestamp", timestamp}};
    return Tell(WithBody("/save_data", body), std::move(cancellation));
  }

  Task<> Sell(std::vector<CollectibleIdAndQuantity> collectibles, CancellationToken cancellation) override {
    JsonArray lines;
    for (const CollectibleIdAndQuantity& each : collectibles) {
      // An item without a quantity is sent with an explicit null, so the field is present in each
      // line.
      lines.push_back(JsonObject{{"id", each.Id}, {"quantity", each.Quantity ? Json(*each.Quantity) : Json()}});
    }
    auto request = Form("/collectibles/sell", _session.EventId);
    // The whole list travels as JSON text inside a single form parameter.
    request->AddFormParameter("collectibles", Json(std::move(lines)).ToString());
    return Tell(std::move(request), std::move(cancellation));
  }

  Task<> SendActionTypeLog(std::string actionType, CancellationToken cancellation) override {
    return SendLog(std::move(actionType), "", std::move(cancellation));
  }

  Task<> SendActionTypeWithItemId(std::string actionType, std::string itemType, std::int64_t itemId,
                                  CancellationToken cancellation) override {
    // The additional fields begin with a comma because SendLog appends them behind the timestamp,
    // inside the same JSON object. The id is a number here and stays unquoted.
    return SendLog(std::move(actionType),
                   R"(,"item_type":)" + Quoted(std::move(itemType)) + R"(,"item_id":)" + std::to_string(itemId),
                   std::move(cancellation));
  }

  Task<> SendActionTypeLogWithArgumentChange(std::string actionType, std::string itemType, std::string itemId,
                                             std::string argumentType, std::int64_t change, std::int64_t newValue,
                                             CancellationToken cancellation) override {
    // Here the item id is a text and has to be quoted, unlike the numeric id of
    // SendActionTypeWithItemId. The change and the new value are numbers.
    return SendLog(std::move(actionType),
                   R"(,"item_type":)" + Quoted(std::move(itemType)) + R"(,"item_id":)" + Quoted(std::move(itemId)) +
                       R"(, "argument_type":)" + Quoted(std::move(argumentType)) + R"(,"argument_change":)" +
                       std::to_string(change) + R"(,"argument_new_value":)" + std::to_string(newValue),
                   std::move(cancellation));
  }

 private:
  // By the relative URL the HTTP client knows whether it may send a lost request again, so this is the bare path.
  std::shared_ptr<HttpRequest> NewRequest(const char* method, std::string path) const {
    auto request = std::make_shared<HttpRequest>();
    request->Method = method;
    // The full URL has to be built before the path is moved into the relative one.
    request->Url = _session.Host + path;
    request->RelativeUrl = std::move(path);
    return request;
  }

  // Puts the token and the account into the query, even for a POST; SendLog adds its form
  // parameter on top of that.
  std::shared_ptr<HttpRequest> AboutPlayer(const char* method, std::string path) const {
    auto request = NewRequest(method, std::move(path));
    request->AddQueryParameter("token", _session.Token);
    request->AddQueryParameter("game_account_id", _session.GameAccountId);
    return request;
  }

  std::shared_ptr<HttpRequest> AboutEvent(const char* method, std::string path) const {
    auto request = AboutPlayer(method, std::move(path));
    request->AddQueryParameter("event_id", std::to_string(_session.EventId));
    return request;
  }

  // Carries the token, account and event id as form parameters, so the query stays empty. The
  // event id is an argument because Trade gets its own from the caller.
  std::shared_ptr<HttpRequest> Form(std::string path, std::int64_t eventId) const {
    auto request = NewRequest(HttpMethod::Post, std::move(path));
    request->AddFormParameter("token", _session.Token);
    request->AddFormParameter("game_account_id", _session.GameAccountId);
    request->AddFormParameter("event_id", std::to_string(eventId));
    return request;
  }

  // The token and account are not added here, so the body must already contain them.
  std::shared_ptr<HttpRequest> WithBody(std::string path, const JsonObject& body) const {
    auto request = NewRequest(HttpMethod::Post, std::move(path));
    request->AddHeader(api::HeaderNames::ContentType, "application/json");
    request->Body = Json(body).ToString();
    return request;
  }

  // The server computes the signature from the same texts in the same order.
  std::string SignedStart(const std::string& data) const {
    // For data "{}", event 12 and account "a7" this gives "data{}event_id12game_account_ida7".
    // Changing a name or the order here changes the signature of both plays and saved data.
    return "data" + data + "event_id" + std::to_string(_session.EventId) + "game_account_id" + _session.GameAccountId;
  }
  std::string SignedEnd(std::int64_t timestamp) const {
    return "timestamp" + std::to_string(timestamp) + "token" + _session.Token;
  }

  // Sends one event as an object in the "events" parameter. The text in "more" must be empty or
  // begin with a comma and hold complete fields, since it is inserted unchanged before the closing
  // brace.
  Task<> SendLog(std::string actionType, const std::string& more, CancellationToken cancellation) const {
    auto request = AboutPlayer(HttpMethod::Post, "/client_events/log");
    request->AddFormParameter("events", R"({"action_type":)" + Quoted(std::move(actionType)) +
                                            R"(,"liveops_event_id":)" + std::to_string(_session.EventId) +
                                            R"(,"timestamp":)" + std::to_string(UnixMilliseconds()) + more + "}");
    return Tell(std::move(request), std::move(cancellation));
  }

  // Asks for a record although the answer has none: a soft restart cancels only the waits for records. Otherwise the
  // event's game would go on with its next request.
  Task<> Tell(std::shared_ptr<HttpRequest> request, CancellationToken cancellation) const {
    // The record itself is dropped, but a failure of the request still reaches the caller through
    // the await.
    co_await Send<IConfirmation>(std::move(request), std::move(cancellation));
  }

  // T may be const, as for the list of plays, where the caller gets a pointer to a const record.
  // The client is asked for the plain type, and its task is returned without waiting here.
  template <class T>
  Task<std::shared_ptr<T>> Send(std::shared_ptr<HttpRequest> request, CancellationToken cancellation) const {
    return _client->Send<std::remove_const_t<T>>(std::move(request), std::move(cancellation));
  }

  // Not const, because the constructor trims the host; after that nothing here changes it.
  LiveOpsSession _session;
  const std::shared_ptr<api::IHttpClient> _client;
};

}  // namespace

// The only way to get the implementation from outside, as its class is local to this file. The
// returned object shares ownership of the client.
std::shared_ptr<ILiveOpsApi> MakeLiveOpsApi(LiveOpsSession session, std::shared_ptr<api::IHttpClient> client) {
  return Make<LiveOpsApi>(std::move(session), std::move(client));
}

}  // namespace qs::liveops
