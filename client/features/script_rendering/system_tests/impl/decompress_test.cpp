/*
 * Looks for one fixed archive in the persistent folder when the button is pressed, logs whether it
 * is there and unpacks it into a folder beside it.
 */
#include "base/log/log.h"
#include "client/features/script_rendering/files/file_extracter.h"
#include "client/features/script_rendering/media/screen_controls.h"
#include "engine/files/files.h"
#include "engine/files/folders.h"
#include "engine/math.h"
#include "engine/platform.h"
#include "engine/scene/component.h"

namespace qs::script_rendering {

// Unpacks an archive that a developer has put into the client's folder.
class DecompressTest final : public Component {
 private:
  void OnStart() override { ScreenControls(*this).AddButton("Test", {0, 0, 100, 100}, {this, &DecompressTest::Test}); }

  void Test() {
    const std::string folder = Platform::Get<Folders>().Persistent;
    const std::string archive = folder + "/android_zipped/main.tessaline.tgz";
    const bool exists = Platform::Get<IFiles>().IsFile(archive);
    // Logged at error level whether or not the file exists, and before the unpacking, so the line
    // appears even if that fails.
    Log::Error(this, "File exists: {0}", exists);
    if (exists) ExtractTarGz(archive, folder + "/android_unzipped");
  }
};

}  // namespace qs::script_rendering

template class qs::KnownComponent<qs::script_rendering::DecompressTest>;
