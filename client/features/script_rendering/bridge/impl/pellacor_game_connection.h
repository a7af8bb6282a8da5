#pragma once

#include <cstdint>
#include <string>

#include "base/json.h"
#include "client/features/script_rendering/bridge/impl/page_connection.h"

namespace qs::script_rendering {

// Runs one game: downloads its files, opens its page and ends both. A lost page is replaced if the game allows it.
class PellacorConnection final : public PageConnection {
 public:
  PellacorConnection() : PageConnection(PageBridge::Place::Page) {}

  std::string MessageFromLobby(const std::string& command, const std::string& payload) override;
  void SendButtonEvent(const std::string& buttonName, const std::string& clickType) override;
  void WatchdogStart() override;
  void InformGameLoaded() override;

  void RegisterDynamicSprite(const std::string& path, std::uint32_t newHash, const std::string& scene);
  void ResetScene(const std::string& scene);
  void RequestSkinChange(const std::string& skinId, Callback<bool> completed, bool includeNative);

 private:
  std::string CreateGame(const std::string& payload);
  void StartGame(bool isFastReload);
  void LoadGame();
  std::string DestroyGame();
  Routine DestroyLayer();
  void HandleLostPage() override;

  void OnUpdate(float seconds) override;
  void OnApplicationFocus(bool focused) override;
  void OnLowMemory() override;

  Json _configuration;  // of the last "createGame", also for a page that replaces a lost one
  bool _isWatchdogEnabled = false;
  bool _recoversLostPage = false;
  bool _isPointerDown = false;
  bool _isBeingDestroyed = false;
};

}  // namespace qs::script_rendering
