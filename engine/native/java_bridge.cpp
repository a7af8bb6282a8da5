#include "engine/native/java_bridge.h"

#include <cstdlib>

#include "engine/log/engine_log.h"

namespace qs {
namespace {

[[noreturn]] void FailMissing(const std::string& className) {
  throw JavaException("java.lang.ClassNotFoundException", className);
}

}  // namespace

JavaObject NoJavaBridge::Class(const std::string& name) { FailMissing(name); }

JavaObject NoJavaBridge::Construct(const std::string& className, const JavaArguments&) { FailMissing(className); }

JavaObject NoJavaBridge::Implement(JavaInterface interface) { FailMissing(interface.Name); }

void NoJavaBridge::FatalError(const std::string& message) {
  WriteToEngineLog(LogKind::Exception, message);
  std::abort();
}

}  // namespace qs
