#pragma once

#include <memory>
#include <optional>
#include <string>

#include "base/json.h"
#include "engine/testing/net/answer_book.h"
#include "engine/testing/stage.h"

namespace qs::views {
struct ViewDefinition;
}

namespace qs::app {

class Application;

// The whole client as players have it, on a bench, with a backend and a push server that let it reach the lobby:
//
//   ClientStage stage;
//   stage.InitData["user"] = JsonObject{{"balance", 500}};
//   stage.Backend().Answer("POST /api/missions", "missions/daily.json");
//   stage.StartToLobby();
//   stage.Tap("MissionsButton");
//
// Before the start a test changes what the client finds, and binds what it lacks. Views open as their skeletons.
class ClientStage : public Stage {
 public:
  static constexpr const char* kHost = "https://backend.test";

  ClientStage();
  ~ClientStage();

  JsonObject Config;  // becomes config.json
  // What the backend answers to every start, as they are at that moment: Settings goes into InitData.
  JsonObject InitData;
  JsonObject Settings;
  std::optional<ScriptedAnswer> InitFault;  // in their place, while there is one

  // Those of the sandbox, for a test that reads what the player reads. Otherwise labels show their keys.
  void UseEnglishTexts();

  // Composes the client. It loads as frames pass.
  void Start();
  void StartToLobby(Part::Place asked = Part::Place::current());
  void WaitForLobby(Part::Place asked = Part::Place::current());
  void WaitForView(const views::ViewDefinition& view, Part::Place asked = Part::Place::current());
  // With its transition played.
  bool IsOpen(const views::ViewDefinition& view);

  void Restart();
  int Restarts();

  // The client's own.
  qs::Container& Container();
  template <class T>
  T& Get() {
    return Container().Get<T>();
  }

 private:
  void ScriptBackend();
  void ScriptPushServer();

  std::shared_ptr<Application> _application;
};

}  // namespace qs::app
