#include "engine/native/native_library.h"

#include <dlfcn.h>

#include "engine/files/local_files.h"
#include "engine/files/path.h"

namespace qs {

void* NativeLibraries::Resolve(const std::string& library, const std::string& name) {
  const std::string file = "lib" + library + ".so";
  const std::string own = JoinPath(_folder, file);
  // dlopen returns the same handle each time, and the library is never closed, so no cache is needed.
  void* loaded = dlopen((LocalFiles().IsFile(own) ? own : file).c_str(), RTLD_NOW | RTLD_LOCAL);
  if (!loaded) throw NativeLibraryException("Cannot load the library " + library + ": " + dlerror());
  void* address = dlsym(loaded, name.c_str());
  if (!address) throw NativeLibraryException("The library " + library + " does not export " + name);
  return address;
}

}  // namespace qs
