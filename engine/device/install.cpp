/*
 * Creates the platform services and registers each under its interface, where code such as Protect
 * finds it through Platform. One LocalFiles object serves Platform, the preferences and the online
 * services. The returned device is the one registered as IDevice, so changes made through either
 * are seen by both.
 */
#include "engine/device/install.h"

#include "engine/device/key_file.h"
#include "engine/device/preferences_file.h"
#include "engine/device/sdl_device.h"
#include "engine/device/seeded_random.h"
#include "engine/files/folders.h"
#include "engine/files/local_files.h"
#include "engine/files/path.h"
#include "engine/log/console_log.h"
#include "engine/media/sdl_audio_output.h"
#include "engine/native/java_bridge.h"
#include "engine/native/native_library.h"
#include "engine/native/render_thread.h"
#include "engine/native/web_view.h"
#include "engine/net/offline_services.h"
#include "engine/platform.h"

namespace qs {

std::shared_ptr<SdlDevice> InstallDevice(const Folders& folders) {
  const auto files = std::make_shared<LocalFiles>();
  // Built before the first registration below, so the constructor of SdlDevice must not depend on
  // Platform; it uses a LocalFiles of its own.
  const auto device = std::make_shared<SdlDevice>(folders);
  Platform::Use<IEngineLog>(std::make_shared<ConsoleLog>());
  Platform::Use<Folders>(std::make_shared<Folders>(folders));
  Platform::Use<IFiles>(files);
  Platform::Use<IPreferences>(
      std::make_shared<PreferencesFile>(files, JoinPath(folders.Persistent, "preferences.json")));
  // No key is made here. KeyFile creates it at the first Get, so a full disk does not stop the
  // installation at this step.
  Platform::Use<IPlatformKey>(std::make_shared<KeyFile>(JoinPath(folders.Keys, "platform.key")));
  Platform::Use<IDevice>(device);
  Platform::Use<IRandom>(std::make_shared<SeededRandom>());
  Platform::Use<IJavaBridge>(std::make_shared<NoJavaBridge>());
  Platform::Use<INativeLibraries>(std::make_shared<NativeLibraries>(folders.InstalledData));
  Platform::Use<IRenderThread>(std::make_shared<MainThreadRendering>());
  Platform::Use<IWebViews>(std::make_shared<NoWebViews>());
  Platform::Use<IAudioOutput>(std::make_shared<SdlAudioOutput>());
  Platform::Use<IOnlineServices>(
      std::make_shared<OfflineServices>(files, JoinPath(folders.StreamingAssets, "remote_config.json")));
  return device;
}

}  // namespace qs
