#include "client/features/script_rendering/bridge/testing/game_page.h"

#include "client/features/script_rendering/bridge/tessaline_native_factory.h"
#include "engine/files/folders.h"
#include "engine/files/path.h"
#include "engine/input/virtual_screen.h"
#include "engine/testing/device/fake_platform.h"
#include "engine/testing/net/scripted_backend.h"

namespace qs::script_rendering {

GamePage::GamePage(Stage& stage)
    : Manifest{{"manifest", JsonObject{{"version", "6.1"}, {"platforms", JsonArray()}}}},
      Configuration{{"pellacor-url", kUrl},
                    {"game-cache-path", JoinPath(stage.Platform().Folders->Persistent, "game_cache")},
                    {"gameWidth", stage.Screen().Width()},
                    {"gameHeight", stage.Screen().Height()}},
      _stage(stage) {
  TessalineNativeFactory::Settings() = {};
  stage.Backend().Answer("GET https://games.test/demo/resources/tessaline_manifest.json",
                         [this](const SentRequest&) { return ScriptedAnswer{.Body = Json(Manifest).ToString()}; });
}

void GamePage::SetUp() {
  _connection = &TessalineNativeFactory::Setup(MaterialsFactory::Platform::Android, false);
  _connection->SetExternalTouchEvents(true);
  _connection->SetCallbackHandler(
      [this](const std::string& name, const std::string& payload) { _events.emplace_back(name, payload); });
}

void GamePage::Open() {
  SetUp();
  _connection->MessageFromLobby("createGame", Json(Configuration).ToString());
  _stage.WaitUntil([this] { return View() != nullptr; });
  FinishPage();
}

void GamePage::FinishPage() {
  const auto view = View();
  view->PageStarted(view->Url);
  view->PageLoaded(200, view->Url);
}

void GamePage::Send(const std::string& message) { View()->MessageReceived(message); }

void GamePage::SendEvent(const std::string& name, const Json& payload) {
  Send("sendMessage,0,0," + Json(JsonObject{{"command", name}, {"payload", payload}}).ToString());
}

std::shared_ptr<FakeWebView> GamePage::View() const { return _stage.Platform().WebViews->Last(); }

std::vector<std::string> GamePage::TakeScripts() { return std::exchange(View()->Scripts, {}); }

}  // namespace qs::script_rendering
