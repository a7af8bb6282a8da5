"""Runs check_house on small source trees, each with one line to judge."""
import pathlib
import subprocess
import sys
import tempfile
import unittest

TOOL = pathlib.Path(__file__).resolve().parent.parent / "check_house"
SHOP = "client/features/shop"
WALLET = "client/features/wallet"


def check(file, line):
    with tempfile.TemporaryDirectory() as root:
        for name, text in ((f"{SHOP}/impl/cart.h", ""), (file, f"// A file.\n{line}\n")):
            path = pathlib.Path(root, name)
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(text)
        return subprocess.run([sys.executable, TOOL, root], capture_output=True, text=True)


class CheckHouse(unittest.TestCase):
    def assert_refused(self, file, line, message):
        with self.subTest(file=file, line=line):
            result = check(file, line)
            self.assertEqual(result.returncode, 1)
            self.assertIn(message, result.stdout)

    def assert_allowed(self, file, line):
        with self.subTest(file=file, line=line):
            result = check(file, line)
            self.assertEqual((result.returncode, result.stdout), (0, ""))

    def test_refuses_an_include_and_names_the_line(self):
        for file, include, reason in (
            ("base/a.cpp", '"engine/engine.h"', "base/ must not include engine/"),
            ("base/a.cpp", "<engine/engine.h>", "base/ must not include engine/"),
            ("engine/ui/a.h", f'"{SHOP}/shop.h"', "engine/ must not include client/"),
            (f"{WALLET}/a.cpp", '"sandbox/backend.h"', "client/ must not include sandbox/"),
            ("client/core/app/a.h", '"client/gui/views/view.h"', "client/core/ must not include the higher layer"),
            ("client/core/app/impl/a.cpp", f'"{SHOP}/shop.h"', "client/core/ must not include the higher layer"),
            ("client/gui/views/a.cpp", f'"{SHOP}/shop.h"', "client/gui/ must not include the higher layer"),
            (f"{WALLET}/a.cpp", '"client/boot/application.h"', "client/features/ must not include the higher layer"),
            (f"{WALLET}/a.cpp", f'"{SHOP}/impl/cart.h"', f"private to {SHOP}/:"),
            (f"{WALLET}/a.inc", f'"{SHOP}/ui/shelf.h"', f"private to {SHOP}/:"),
            (f"{WALLET}/a.cpp", '"../shop/impl/cart.h"', f"private to {SHOP}/:"),
            (f"{SHOP}ping/test/a.cpp", f'"{SHOP}/impl/cart.h"', f"private to {SHOP}/:"),
            ("client/core/app/test/a.cpp", f'"{SHOP}/impl/cart.h"', f"private to {SHOP}/:"),
            (f"{SHOP}/impl/a.cpp", f'"{SHOP}/gifts/impl/gift.h"', f"private to {SHOP}/gifts/:"),
            (f"{SHOP}/sales/ui/a.cpp", f'"{SHOP}/gifts/ui/gift.h"', f"private to {SHOP}/gifts/:"),
            ("sandbox/a.cpp", '"client/boot/impl/log_set_up.h"', "private to client/boot/:"),
            ("sandbox/libraries/reels/a.cpp", '"base/json.h"', "a native library may include only its own files"),
            (f"{WALLET}/a.cpp", '"engine/testing/stage.h"', "only tests"),
            ("engine/a.h", "<boost/asio.hpp>", "heavy library"),
            ("engine/a.h", "<png.h>", "heavy library"),
            (f"{WALLET}/impl/a.h", '"curl/curl.h"', "heavy library"),
        ):
            self.assert_refused(file, f"#include {include}", f"{file}:2: {include[1:-1]}: {reason}")

    def test_allows_an_include(self):
        for file, include in (
            ("engine/a.h", '"base/event.h"'),
            ("engine/a.cpp", "<curl/curl.h>"),
            (f"{WALLET}/impl/a.h", f'"{SHOP}/shop.h"'),
            (f"{WALLET}/a.h", '"engine/ui/button.h"'),
            (f"{WALLET}/a.h", '"client/core/app/time_manager.h"'),
            (f"{SHOP}/test/a.cpp", f'"{SHOP}/impl/cart.h"'),
            (f"{SHOP}/impl/a.cpp", f'"{SHOP}/gifts/gifts.h"'),
            (f"{SHOP}/gifts/ui/a.cpp", f'"{SHOP}/gifts/impl/gift.h"'),
            (f"{SHOP}/gifts/impl/a.cpp", f'"{SHOP}/impl/cart.h"'),
            ("client/core/app/test/a.cpp", '"client/boot/testing/client_stage.h"'),
            (f"{WALLET}/fuzz/a.cpp", '"engine/testing/stage.h"'),
            ("client/gui/views/testing/a.h", f'"{SHOP}/shop.h"'),
        ):
            self.assert_allowed(file, f"#include {include}")

    def test_finds_a_name_that_two_sources_of_a_folder_define(self):
        twin = "namespace qs {\nnamespace {\nstruct Cart {\n};\nconstexpr int kMost = 3;\n}  // namespace\n}  // namespace qs\n"
        with tempfile.TemporaryDirectory() as root:
            for name in (f"{SHOP}/a.cpp", f"{SHOP}/impl/b.cpp", f"{SHOP}/test/c.cpp", f"{WALLET}/d.cpp"):
                path = pathlib.Path(root, name)
                path.parent.mkdir(parents=True, exist_ok=True)
                path.write_text(twin)
            result = subprocess.run([sys.executable, TOOL, root], capture_output=True, text=True)
        self.assertEqual(result.returncode, 1)
        self.assertEqual(
            [line.split(": ")[:2] for line in result.stdout.splitlines()],
            [[f"{SHOP}/impl/b.cpp", "Cart"], [f"{SHOP}/impl/b.cpp", "kMost"]],
        )

    def test_finds_a_moved_file_that_the_guide_names(self):
        guide = "docs/architecture.md"
        for path in (f"{SHOP}/impl/cart.h", "shop/impl/cart.h"):
            self.assert_allowed(guide, f"| the cart | `{path}` |")
        self.assert_refused(guide, "| the cart | `shop/cart.h` |", f"{guide}:2: shop/cart.h: there is no such file")

    def test_refuses_a_file_outside_the_layers(self):
        for file in ("client/a.h", "client/shop/a.cpp", "client/test/a.cpp", "client/shop/texts.json"):
            self.assert_refused(file, f'#include "{SHOP}/shop.h"', f"{file}: outside the layers")

    def test_refuses_a_slot_filled_outside_an_installer(self):
        for file, line, kind in (
            (f"{SHOP}/impl/cart.cpp", "const CompositionStep kSteps[] = {", "CompositionStep"),
            (f"{SHOP}/impl/cart.cpp", 'const preloader::LoadingStep kStep("Shop", Load);', "LoadingStep"),
            (f"{SHOP}/impl/shop_installer.h", 'inline popups::HandlerSlot const kSlot{"Shop", Make};', "HandlerSlot"),
            ("client/boot/impl/a.cpp", 'const auto kStep = CompositionStep("Shop", Bind);', "CompositionStep"),
        ):
            self.assert_refused(file, line, f"{file}:2: {kind}: only a *_installer.cpp")

    def test_allows_a_slot_in_installers_and_tests(self):
        for file in (f"{SHOP}/impl/shop_installer.cpp", f"{SHOP}/test/a.cpp"):
            self.assert_allowed(file, "const CompositionStep kSteps[] = {")

    def test_allows_a_slot_type_where_it_fills_nothing(self):
        for line in (
            "//   const CompositionStep kSteps[] = {",
            'Log::Info(this, "LoadingStep {0} failed", name);',
            "Register(HandlerSlot::LobbyOrder());",
            "void OnLoadingStep(int step);",
        ):
            self.assert_allowed(f"{SHOP}/impl/cart.cpp", line)

    def test_refuses_an_optional_feature(self):
        for line, name in (
            ("std::shared_ptr<IWallet> _wallet = InjectOptional<IWallet>();", "IWallet"),
            ("    InjectOptional<wallet::IWallet>();", "IWallet"),
        ):
            self.assert_refused(f"{SHOP}/impl/cart.h", line, f"{SHOP}/impl/cart.h:2: InjectOptional<{name}>: use Inject")

    def test_allows_optional_services_of_one_platform(self):
        self.assert_allowed("client/core/device/impl/a.h", "auto _keys = InjectOptional<device::IKeychainManager>();")
        self.assert_allowed(f"{SHOP}/test/a.cpp", "auto _wallet = InjectOptional<IWallet>();")

    def test_allows_only_tests_to_override_a_binding(self):
        line = "container.Instance(cart).As<ICart>().Override();"
        self.assert_refused(f"{SHOP}/impl/shop_installer.cpp", line, "only a test may override a binding")
        for file in (f"{SHOP}/test/a.cpp", f"{SHOP}/testing/a.h", "sandbox/test/journeys/a.cpp"):
            self.assert_allowed(file, line)


if __name__ == "__main__":
    unittest.main()
