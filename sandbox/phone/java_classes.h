#pragma once

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

// Adds small stand-ins for the Java classes that the client calls on an Android phone, except the store's.
void AddJavaClasses(FakeJavaBridge& java);

}  // namespace qs::sandbox
