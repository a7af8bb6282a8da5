#pragma once

#include <string>

#include "client/features/script_rendering/bridge/impl/page_connection.h"

namespace qs::script_rendering {

// Opens a developer's test harness, a page that brings its own games, instead of a game of the client.
class PellacorConnectionTest final : public PageConnection {
 public:
  PellacorConnectionTest() : PageConnection(PageBridge::Place::InnerFrame) {}

  std::string MessageFromLobby(const std::string& command, const std::string& payload) override;
  void SendButtonEvent(const std::string&, const std::string&) override {}
  void WatchdogStart() override;
  void InformGameLoaded() override {}
  void Dispose() override;

  // Opens the page again for a build agent at another address.
  void ReloadUrl(const std::string& agentAddress);
  float Fps() const { return _fps; }

 private:
  void CreateGame(const std::string& payload);
  void LoadUrl();
  void HandleLostPage() override;
  void ShowTestButton();

  void OnStart() override;
  void OnUpdate(float seconds) override;

  std::string _payload;
  std::string _url;
  float _fps = 0;
};

}  // namespace qs::script_rendering
