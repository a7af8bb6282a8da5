/*
 * Runs the sandbox's backend behind a loopback server and sets it up from the options. The server
 * comes first, since the backend is told its addresses; then the offers and the pushes from the
 * command line are announced. From there on the owner drives it by calling Step, which advances
 * the backend and reports the requests as lines of text.
 */
#include "sandbox/local_backend.h"

#include <stdexcept>

#include "base/text.h"
#include "sandbox/backend/ads.h"
#include "sandbox/backend/notices.h"
#include "sandbox/options.h"

namespace qs::sandbox {
namespace {

std::string LineOf(const SentRequest& request) {
  const std::string line = request.Method + ' ' + request.Url;
  const std::string token = request.Parameter("api_token");
  // The body is added only for requests that carry a token, and the token is replaced in the whole
  // line, so it shows neither in the address nor in the body. With the token abc, "api_token=abc"
  // becomes "api_token=***".
  return token.empty() ? line : ReplaceAll(line + ' ' + request.Body, token, "***");
}

std::unique_ptr<LoopbackServer> Listen(std::uint16_t port) {
  try {
    return std::make_unique<LoopbackServer>(".", port);
  } catch (const std::runtime_error&) {
    // Turns the server's failure into the exception that main reports as a plain message, with the
    // port and the likely reason.
    throw IoException("The backend cannot listen at port " + std::to_string(port) + ". Does another one run?");
  }
}

}  // namespace

LocalBackend::LocalBackend(const Options& options, std::uint16_t port) : _server(Listen(port)) {
  // Filled here and not in the initializer list: _backend is declared before _server, so it is
  // initialised while there is no server yet. It keeps references to the options of this call
  // nowhere in this class; the latency turns from milliseconds into seconds, 250 into 0.25.
  _backend.emplace(*_server, *_server,
                   Backend::Options{.Host = _server->Url(),
                                    .Socket = _server->SocketUrl(),
                                    .Fault = options.Fault,
                                    .Latency = static_cast<double>(options.LatencyMilliseconds) / 1000,
                                    .Language = options.Language,
                                    .BundleSource = options.BundleSource,
                                    .Skins = options.Skins,
                                    .Flags = options.Flags,
                                    .Experiments = options.Experiments,
                                    .Notices = options.Notices,
                                    .IsDailySpinDue = options.IsDailySpinDue(),
                                    .HasTutorials = options.WantsTutorials,
                                    .NewPlayer = options.NewPlayer,
                                    .Coins = options.Coins,
                                    .CardSeasonSeconds = options.CardSeasonSeconds,
                                    .OverdriveSeconds = options.OverdriveSeconds,
                                    .StrikesSeconds = options.StrikesSeconds,
                                    .SeasonSeconds = options.SeasonSeconds,
                                    .IsSeasonNew = options.IsSeasonNew,
                                    .RunsSinceMidnight = true});
  if (options.GetsOffers()) {
    // Who closed the gift unread would lose it.
    const JsonObject stays{{"delivery_method", JsonObject{{"show_close_button", false}}}};
    _backend->Announce(Merged(_backend->File("pushes/crm_welcome.json"), stays));
    for (const char* each : {"tile", "banner_catalog", "banner_product", "banner_variable"})
      _backend->Announce(_backend->File(std::string("pushes/crm_") + each + ".json"));
  }
  // These come after the offers, in the order of the command line.
  for (const std::string& file : options.Pushes) _backend->Announce(ReadJsonFile(file));
}

LocalBackend::~LocalBackend() = default;

void LocalBackend::RewardAd(const std::string& userId, const std::string& placement) {
  // The lambda refers to the parameters of this method, so it relies on Call finishing it before
  // returning. The same holds for JudgeAge.
  _backend->Call([&] { _backend->Get<Ads>().Reward(userId, placement); });
}

void LocalBackend::JudgeAge(bool isAdult) {
  _backend->Call([&] { _backend->Get<Notices>().JudgeAge(isAdult); });
}

std::vector<std::string> LocalBackend::Step(float seconds) {
  _backend->Step(seconds);
  _server->ForgetTexts();
  std::vector<std::string> lines;
  // Requests leave this class only through LineOf, so a caller that logs the lines gets them with
  // the token already masked.
  for (const SentRequest& each : _server->TakeSent()) lines.push_back(LineOf(each));
  return lines;
}

}  // namespace qs::sandbox
