#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "engine/testing/net/answer_book.h"
#include "engine/testing/stage.h"

namespace qs::views {
struct ViewDefinition;
}

namespace qs::app {

class Application;

// The whole client on a test stage, with a scripted backend and push server that let it reach the lobby:
//
//   ClientStage stage;
//   stage.InitData["user"] = JsonObject{{"balance", 500}};
//   stage.Backend().Answer("POST /api/missions", "missions/daily.json");
//   stage.StartToLobby();
//   stage.Tap("MissionsButton");
//
// Before starting, a test can change the client's data and bind what is missing. Views open as skeletons.
class ClientStage : public Stage {
 public:
  static constexpr const char* kHost = "https://backend.test";

  ClientStage();
  ~ClientStage();

  JsonObject Config;  // becomes config.json
  // The response to every init request, read when the request arrives. Settings is embedded in InitData.
  JsonObject InitData;
  JsonObject Settings;
  std::optional<ScriptedAnswer> InitFault;  // if set, sent instead of InitData

  // Adds a game to the catalogue, which is empty at first. "game_set_data" may be left out.
  void AddGame(const Json& gameData);

  // Loads the sandbox's texts, for a test that checks what the player reads. Otherwise labels show their keys.
  void UseEnglishTexts();
  // Loads the sandbox's texts and templates, for a test that computes with real rectangles.
  void UseSandboxContent();

  // Composes the client. It loads as frames pass.
  void Start();
  void StartToLobby(Part::Place asked = Part::Place::current());
  void WaitForLobby(Part::Place asked = Part::Place::current());
  void WaitForView(const views::ViewDefinition& view, Part::Place asked = Part::Place::current());
  // True once the view's opening transition has finished.
  bool IsOpen(const views::ViewDefinition& view);

  void Restart();
  int Restarts();
  // Destroys the client before the end of the test.
  void Quit();
  // The requests with which the client has logged events, if they contain these words.
  std::vector<std::string> Logged(const std::string& words);

  // The client's container, not the stage's.
  qs::Container& Container();
  template <class T>
  T& Get() {
    return Container().Get<T>();
  }

 private:
  void ScriptBackend();
  void ScriptPushServer();

  JsonArray _games;
  std::shared_ptr<Application> _application;
};

}  // namespace qs::app
