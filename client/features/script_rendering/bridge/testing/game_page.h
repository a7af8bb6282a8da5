#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "base/json.h"
#include "client/features/script_rendering/bridge/pellacor_connection.h"
#include "engine/scene/handle.h"
#include "engine/testing/device/fake_web_view.h"
#include "engine/testing/stage.h"

namespace qs::script_rendering {

// The page of a script game, and the client's end of its connection. The test plays the game: it sends the page's
// messages and reads the scripts that the client evaluates.
//
//   GamePage page(stage);
//   page.Open();
//   page.SendEvent("loaded", JsonObject{{"success", true}});
//   EXPECT_EQ(page.TakeScripts(), ...);
class GamePage {
 public:
  static constexpr const char* kUrl = "https://games.test/demo/frontend.js";

  explicit GamePage(Stage& stage);

  // The game's manifest, which the backend answers with, and the parameters of "createGame".
  JsonObject Manifest;
  JsonObject Configuration;

  // Sets up the layer and creates the game, up to the empty page that the client has prepared for it.
  void Open();
  void SetUp();
  // The empty page has loaded. Also call it when the client has opened a new page.
  void FinishPage();

  // A message of the page.
  void Send(const std::string& message);
  // An event of the game.
  void SendEvent(const std::string& name, const Json& payload = JsonObject());

  IPellacorConnection& Connection() { return *_connection; }
  bool IsConnected() const { return static_cast<bool>(_connection); }
  // Null if no page is open.
  std::shared_ptr<FakeWebView> View() const;

  // What the client evaluated in the page, or heard of the game, since the last call.
  std::vector<std::string> TakeScripts();
  std::vector<std::pair<std::string, std::string>> TakeEvents() { return std::exchange(_events, {}); }

 private:
  Stage& _stage;
  Handle<IPellacorConnection> _connection;
  std::vector<std::pair<std::string, std::string>> _events;
};

}  // namespace qs::script_rendering
