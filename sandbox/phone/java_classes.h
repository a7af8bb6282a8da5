#pragma once

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// Adds small stand-ins for the Java classes that the client calls on an Android phone, except those of the applications
// in phone.h.
void AddJavaClasses(FakeJavaBridge& java);

}  // namespace qs::sandbox
