#pragma once

#include <memory>

namespace qs {

struct Folders;
class SdlDevice;

// Installs everything that this machine offers: its folders and files, preferences and key, facts, chance, log, and
// the stand-ins for what it lacks. The program calls it first of all.
std::shared_ptr<SdlDevice> InstallDevice(const Folders& folders);

}  // namespace qs
