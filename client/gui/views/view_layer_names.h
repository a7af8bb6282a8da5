#pragma once

namespace qs::views {

// The layers on which views open. A layer is the object of that name in the main scene.
struct ViewLayerNames {
  static constexpr const char* Root3d = "Root3d";
  static constexpr const char* Root = "Root";
  static constexpr const char* Screen = "Screen";
  static constexpr const char* Popups = "Popups";
  static constexpr const char* PopupsUpper = "PopupsUpper";
  static constexpr const char* Confirmation = "Confirmation";
  static constexpr const char* LegacyTutorial = "LegacyTutorial";
  static constexpr const char* Tutorial = "Tutorial";
  static constexpr const char* InteractionBlocker = "InteractionBlocker";
  static constexpr const char* Error = "Error";
  static constexpr const char* ServerBusy = "ServerBusy";
  static constexpr const char* CrashGame = "CrashGame";  // below the game screen; the crash game places its view there
  static constexpr const char* AppChargePopup = "AppChargePopup";
  static constexpr const char* WebView = "WebView";
};

}  // namespace qs::views
