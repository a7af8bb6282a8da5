/*
 * Runs the whole client in a test, on a fake device with a scripted backend and push server. The
 * constructor prepares the device, the files and the answers; Start writes the config and starts
 * the application; the waiting methods then let it run until a view is open. The answers for init
 * and games are built from the stage's fields when a request arrives, so a test can change them
 * until then, and between two requests. Config is different: it is read once, in Start.
 */
#include "client/boot/testing/client_stage.h"

#include <filesystem>
#include <fstream>

#include "base/random_number_generator.h"
#include "base/thread_pool.h"
#include "client/boot/application.h"
#include "client/boot/impl/slot_check.h"
#include "client/boot/testing/recording_sdks.h"
#include "client/core/app/restart_manager.h"
#include "client/core/assets/delivery/testing/empty_embedded_bundles.h"
#include "client/core/device/testing/java_classes.h"
#include "client/gui/views/managed_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/graphics/graphics_device.h"
#include "engine/scene/scene.h"
#include "engine/testing/device/fake_device.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"
#include "engine/testing/net/scripted_push_server.h"

namespace qs::app {
namespace {

constexpr float kPatienceSeconds = 120;  // longer than a request's retries

// Runs after the client library is loaded and before any test code registers anything. The slot check therefore sees
// only the client, whatever slots and view classes a test adds.
[[gnu::constructor(101)]] void RecordClientSlots() { ClientSlots(); }

// The constructor writes this file and UseEnglishTexts replaces it, so both must agree on the
// path.
std::filesystem::path EnglishFile(FakePlatform& platform) {
  return std::filesystem::path(platform.Folders->InstalledData) / "Resources/main_en.txt";
}

}  // namespace

// The application is made before the body runs but starts only in Start. The body, and then the
// test, can therefore still prepare the device and the answers.
ClientStage::ClientStage()
    : Config{{"assetBundleSource", "streaming_assets"}, {"environmentType", "staging"}, {"meridialHost", kHost}},
      InitData{{"ab_testing", JsonArray{}}},
      Settings{{"server_time", "2026-03-02T15:00:00Z"},
               {"reinit_interval", 600},
               {"missions", JsonObject{{"get_missions_timeframe", 30}}},
               {"crm", JsonObject{{"max_crm_queue", 30}, {"interval_time", 1}}},
               {"feature_flags", JsonArray{}},
               {"websocket", JsonObject{{"url", "wss://push.test"}, {"channel", "all"}, {"client_channel", "player"}}}},
      _application(Make<Application>(Engine())) {
  device::AddDeviceFacts(*Platform().Java);
  device::AddDiskUtils(*Platform().Java);
  device::AddBrowser(*Platform().Java);
  Platform().Java->AddClass("com.orvane.android.purchasing.Purchasing");  // a store that never answers
  InstallRecordingSdks(*Platform().Java);
  assets::ShipEmptyEmbeddedBundles();
  Engine().Get<GraphicsDevice>().CompressedFormats.insert(TextureFormat::Astc8x8);  // needs no remote lobby bundle
  // The folder must exist first, because an ofstream does not create folders and would fail
  // without an exception.
  std::filesystem::create_directories(EnglishFile(Platform()).parent_path());
  // An empty object is a valid file without texts. The temporary stream closes at the end of the
  // statement, so the content is complete on disk.
  std::ofstream(EnglishFile(Platform())) << "{}";
  // Responses are parsed on other threads. Waiting for them makes that take one frame, however busy the machine is,
  // and those of one frame keep their order.
  ThreadPool::SetSequential(true);
  Engine().At(Moment::Render) += &ThreadPool::WaitUntilIdle;
  // Work can still be queued when the engine ends, with no further frame to wait for it.
  Engine().At(Moment::Destroy) += &ThreadPool::WaitUntilIdle;
  // A fixed seed for each stage makes random draws repeat from run to run, whichever tests ran
  // before.
  RandomNumberGenerator::Seed(1);
  ScriptBackend();
  ScriptPushServer();
}

// The mode belongs to the thread pool and not to this stage, so it would otherwise carry over to
// later tests in the same process.
ClientStage::~ClientStage() { ThreadPool::SetSequential(false); }

// Most routes get a fixed answer with empty lists, so the features load but have nothing to offer.
// The routes that depend on the test's data get a function instead, which captures this stage and
// runs for each request.
void ClientStage::ScriptBackend() {
  Backend().Answer("POST /api/install", {.Body = R"({"user": {"api_token": "token"}})"});
  Backend().Answer("POST /api/init", [this](const SentRequest&) {
    // The fault is looked up for each request, so a test can let init fail, then clear InitFault
    // and let a later attempt succeed.
    if (InitFault) return *InitFault;
    // The settings go into a copy, so InitData keeps what the test wrote. A "settings" entry in
    // InitData itself would be overwritten by Settings.
    JsonObject data = InitData;
    data["settings"] = Settings;
    return ScriptedAnswer{.Body = Json(std::move(data)).ToString()};
  });
  // The catalogue is put together anew for each request, with all games added so far in a single
  // category.
  Backend().Answer("GET /api/games", [this](const SentRequest&) {
    const Json catalogue = JsonObject{{"bet_restrictions", Json::Parse(R"({"lowest_bets": [], "highest_bets": []})")},
                                      {"game_categories", JsonArray{JsonObject{{"games_config", _games}}}}};
    return ScriptedAnswer{.Body = catalogue.ToString()};
  });
  Backend().Answer("GET /api/event_tiers", {.Body = R"({"eventTiers": []})"});
  Backend().Answer("GET /api/journeys", {.Body = R"({"journeys": []})"});
  // A new player would be welcomed to the cards.
  Backend().Answer("GET /api/user_flags", {.Body = R"({"flags": {"collectables_album_tutorial_seen": true}})"});
  Backend().Answer("POST /api/user_flags/update", {.Body = "{}"});
  Backend().Answer("POST /api/rewards/uncollected", {.Body = R"({"uncollected_rewards": []})"});
  Backend().Answer("GET /api/rewards/reward_pack/droprates", {.Body = R"({"reward_packs": []})"});
  Backend().Answer("POST /api/stashes/status", {.Body = R"({"stashes": []})"});
  Backend().Answer("GET /api/piggybanks", {.Body = R"({"piggy_banks": []})"});
  Backend().Answer("POST /api/missions", {.Body = R"({"missions": []})"});
  Backend().Answer("GET /api/adsinfo", {.Body = R"({"displayad_enabled": true, "placements": []})"});
  Backend().Answer("GET /api/jackpots", {.Body = R"({"settings": {"update_interval": 3600}, "templates": [],
      "websockets": {"channels": {"user": "player", "client": "all"}}})"});
  Backend().Answer("GET /api/jackpots/updates", {.Body = R"({"jackpots": [], "jackpot_values": []})"});
  Backend().Answer("POST /api/payments/catalogs", {.Body = R"({"catalogs": []})"});
  Backend().Answer("POST /api/recurring_rewards_updates", {.Body = R"({"drip_packages": []})"});
  Backend().Answer("POST /api/tournaments/updates", {.Body = R"({"tournaments": []})"});
  Backend().Answer("GET /api/lobby_modules", {.Body = R"({"lobby_modules": []})"});
  Backend().Answer("GET /api/zarnel_strike/status", {.Body = R"({"zarnel_strikes": []})"});
  Backend().Answer("GET /api/notices/list", {.Body = R"({"notice": []})"});
  Backend().Answer("POST /api/bonuses/collect", {.Body = R"({"bonuses": [{"type": "zarnel_bonus",
      "result_data": {"center_reel_rewards": []}}]})"});
  // For these routes an empty object will do as the answer.
  for (const char* each :
       {"GET /api/ping", "POST /api/gdpr/status", "POST /api/device", "POST /api/events/log",
        "POST /api/mobile_payload", "POST /api/game_updates", "POST /api/bonuses/status", "POST /api/user_profiles",
        "GET /api/social_networks/configs", "GET /api/social_networks/list"}) {
    Backend().Answer(each, {.Body = "{}"});
  }
}

// The push server accepts every request, and its ping timeout is too long to matter.
void ClientStage::ScriptPushServer() {
  PushServer().OnText([](PushClient& client, const std::string& text) {
    // Text that is empty or not a JSON object gets no answer and never reaches the parser.
    if (!text.starts_with('{')) return;
    const Json request = Json::Parse(text);
    // The answer's "rid" repeats the request's "cid", which ties the two together. Only the
    // handshake gets data as well; a request without an event counts as an ordinary one.
    JsonObject answer{{"rid", request["cid"]}};
    if (request["event"].Or("") == "#handshake") answer["data"] = JsonObject{{"id", "1"}, {"pingTimeout", 3'600'000}};
    client.Push(Json(std::move(answer)).ToString());
  });
}

void ClientStage::AddGame(const Json& gameData) {
  // The members are copied, so the caller's data stays as it is. A missing or null "game_set_data"
  // becomes an empty object, while a given one is kept.
  JsonObject game = gameData.Members();
  if (gameData["game_set_data"].IsNull()) game["game_set_data"] = JsonObject();
  _games.push_back(JsonObject{{"config_type", "game"}, {"game_data", std::move(game)}});
}

// The source path is relative, so the test must run from the folder that contains sandbox, or the
// copy throws. Overwriting must be allowed because the constructor has already written this file.
void ClientStage::UseEnglishTexts() {
  std::filesystem::copy_file("sandbox/content/Resources/main_en.txt", EnglishFile(Platform()),
                             std::filesystem::copy_options::overwrite_existing);
}

// Copies the whole folder over the installed one, including main_en.txt, so UseEnglishTexts is not
// needed as well. Files that exist only in the target stay.
void ClientStage::UseSandboxContent() {
  namespace files = std::filesystem;
  files::copy("sandbox/content/Resources", Platform().Folders->InstalledData + "/Resources",
              files::copy_options::recursive | files::copy_options::overwrite_existing);
}

void ClientStage::Start() {
  // Config is written here, so later changes to it do not reach the file. The stream is closed
  // before the application starts on the next line.
  std::ofstream(Platform().Folders->StreamingAssets + "/config.json") << Json(Config).ToString();
  _application->Start();
}

// The caller's place is handed on, so that a failed wait points to the line in the test and not to
// this file.
void ClientStage::StartToLobby(Part::Place asked) {
  Start();
  WaitForLobby(asked);
}

void ClientStage::WaitForLobby(Part::Place asked) { WaitForView(*views::ViewDefinitions::Lobby, asked); }

void ClientStage::WaitForView(const views::ViewDefinition& view, Part::Place asked) {
  try {
    WaitUntil([&] { return IsOpen(view); }, kPatienceSeconds);
  } catch (const StageException&) {
    // A timeout alone says little. The texts on screen often show what stands in the way, such as
    // an error popup, so they go into the new message.
    std::string seen;
    for (const std::string& each : Texts()) seen += "\n  " + each;
    throw StageException(view.ViewId + " did not open. The player reads:" + seen, asked);
  }
}

bool ClientStage::IsOpen(const views::ViewDefinition& view) {
  // A view counts as open between two promises: ViewOpened is fulfilled and ViewClosed is still
  // pending. One that is still opening or has closed does not count. Data can be null, so it is
  // tested before its definition and listener are read.
  return std::ranges::any_of(Engine().GetScene().FindAll<views::ManagedView>(), [&](const views::ManagedView* each) {
    const auto data = each->Data();
    return each->IsLive() && data && data->Definition->ViewId == view.ViewId &&
           data->Listener->ViewOpened->State() == PromiseState::Fulfilled &&
           data->Listener->ViewClosed->State() == PromiseState::Pending;
  });
}

// This and Restarts go through the application's container, so the restart manager must be bound
// by then.
void ClientStage::Restart() { Get<IRestartManager>().Restart(); }
int ClientStage::Restarts() { return Get<IRestartManager>().RestartAttempts(); }
// Leaves _application null. Start, Restart, Restarts, Container and Get use it and must not be
// called afterwards.
void ClientStage::Quit() { _application.reset(); }

std::vector<std::string> ClientStage::Logged(const std::string& words) {
  std::vector<std::string> events;
  for (const SentRequest& each : Backend().Sent("POST /api/events/log")) {
    // Looks for the words in the URL and body joined together, as raw text: quotes and escapes
    // must be written as they were sent. Empty words match every request.
    if (std::string text = each.Url + each.Body; text.find(words) != text.npos) events.push_back(std::move(text));
  }
  return events;
}

// The reference belongs to the application, so it must not be kept beyond Quit.
qs::Container& ClientStage::Container() { return _application->GetContainer(); }

}  // namespace qs::app
