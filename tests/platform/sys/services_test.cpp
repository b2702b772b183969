/*
 * Tries the settings store, the sealing of texts, the digests and the sound effects against real
 * files. Each fixture test starts with an empty writable folder and puts the former one back at
 * its end, because that folder is state shared by the whole process. The store tests open the same
 * path again and again, so that they see what reached the file and not what an object remembers.
 * The effect test drives the stage by a clock of its own.
 */
#include "platform/log.h"
#include "platform/stage.h"
#include "platform/sys/crypto.h"
#include "platform/sys/files.h"
#include "platform/sys/sound.h"
#include "platform/sys/store.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace kx {
namespace {

// A writable folder of its own for each test.
struct Services : testing::Test {
    // `before` is filled before the constructor's body runs, so it still holds the folder that was
    // set outside this test.
    std::string folder = testing::TempDir() + "services_test", before = writableFolder();
    Services() {
        std::filesystem::remove_all(folder);
        setWritableFolder(folder);
    }
    ~Services() override {
        setWritableFolder(before);
        std::filesystem::remove_all(folder);
    }
};

TEST_F(Services, StoreOutlivesACrashInTheMiddleOfALine) {
    std::string path = folder + "/settings", odd = "tab\t, break\n, \\n and broken \xff text";
    {
        Store store(path);
        store.set("mute", "1");
        store.set("speed", "2.5");
        store.set(odd, odd);
        store.set("mute", "");
    }
    std::ofstream(path, std::ios::app) << "speed\t4";  // the process ended here
    // The cut line has no line break, so speed stays 2.5 and not 4. The second round shows that
    // what was set after the cut can be read at the next start.
    for (int start = 0; start < 2; ++start) {
        Store store(path);
        EXPECT_EQ(store.get("mute"), "");
        EXPECT_EQ(store.number("speed"), 2.5);
        EXPECT_EQ(store.get(odd), odd);
        EXPECT_EQ(store.number(odd), 0);
        store.set("start", str(start));
        EXPECT_EQ(Store(path).get("start"), str(start));
    }
}

TEST_F(Services, StoreStaysSmallHoweverOftenItIsSet) {
    std::string path = folder + "/settings";
    Store store(path);
    // One line for each of these 20001 values, such as "count", a tab, "20000" and a break, would
    // come to about 229,000 bytes, so the limit below holds only if old values are dropped on the
    // way.
    for (int i = 0; i <= 20000; ++i) store.set("count", str(i));
    EXPECT_LT(std::filesystem::file_size(path), 70'000u);
    EXPECT_EQ(Store(path).get("count"), "20000");
}

TEST_F(Services, SealedTextsOpenOnlyWithTheKeyOfThisFolder) {
    std::string sealed = seal("pass word"), again = seal("pass word");
    EXPECT_EQ(sealed.find("pass"), sealed.npos);
    EXPECT_NE(sealed, again);
    EXPECT_EQ(unseal(sealed), "pass word");
    EXPECT_EQ(unseal(again), "pass word");
    EXPECT_EQ(seal(""), "");

    std::string changed = sealed;
    // Whatever stands in the middle becomes another character: an A turns into B, all else into A.
    changed[changed.size() / 2] = changed[changed.size() / 2] == 'A' ? 'B' : 'A';
    EXPECT_EQ(unseal(changed), "");
    EXPECT_EQ(unseal("not sealed at all"), "");
    setWritableFolder(folder + "/other");
    EXPECT_EQ(unseal(sealed), "");
    // The text stays closed both before this folder has a key and after it has got one that
    // differs.
    seal("makes a key of its own");
    EXPECT_EQ(unseal(sealed), "");
}

TEST(Crypto, DigestsAndBase64) {
    EXPECT_EQ(md5(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(md5("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
    for (auto [plain, encoded] :
         {std::pair("", ""), {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe~", "//5+"}}) {
        EXPECT_EQ(encodeBase64(plain), encoded);
        EXPECT_EQ(decodeBase64(encoded), plain);
    }
    for (auto bad : {"Zg", "Zg=", "Z===", "Zm9v\n", "Zm 9", "====", "Zg==Zm9v"}) EXPECT_FALSE(decodeBase64(bad)) << bad;
}

TEST_F(Services, AnEffectStartsOnceInAnEighthOfASecond) {
    std::string path = folder + "/blow.mp3";
    writeFile(path, "");
    double now = 1000;
    stage().setClock([&] { return now; });
    stage().frame();
    std::vector<std::string> heard;
    sound().setListener([&](const std::string& path) { heard.push_back(path); });

    int first = sound().playEffect(path);
    EXPECT_GT(first, 0);
    EXPECT_EQ(sound().playEffect(path), -1);
    now += 0.1, stage().frame();
    EXPECT_EQ(sound().playEffect(path), -1) << "a refused start does not count";
    // Now 0.125 s have passed since the first start, but only 0.025 s since the refused one.
    now += 0.025, stage().frame();
    EXPECT_GT(sound().playEffect(path), first);
    EXPECT_EQ(sound().playEffect(folder + "/none.mp3"), -1);
    sound().muteEffects(true);
    // A second's wait leaves the muting as the only reason for a refusal.
    now += 1, stage().frame();
    EXPECT_EQ(sound().playEffect(path), -1);
    sound().muteEffects(false);
    EXPECT_EQ(heard, std::vector({path, path}));

    // Both functions refer to locals of this test and must be gone before it returns.
    sound().setListener({});
    stage().setClock({});
}

TEST_F(Services, ADamagedStoreOrKeyIsNeverOverwritten) {
    std::string settings = folder + "/settings", damaged = "mute\t1\nno entry\nspe";
    writeFile(settings, damaged);
    Store(settings).set("speed", "2");
    EXPECT_TRUE(readFile(settings)->starts_with(damaged));
    EXPECT_EQ(Store(settings).get("mute"), "1");
    EXPECT_EQ(Store(settings).get("speed"), "2");

    seal("makes the key");
    // A key that lacks its first byte: sealing gives an empty text and leaves the file as it is.
    std::string shortKey = readFile(folder + "/key")->substr(1);
    writeFile(folder + "/key", shortKey);
    EXPECT_EQ(seal("password"), "");
    EXPECT_EQ(readFile(folder + "/key"), shortKey);
}

}  // namespace
}  // namespace kx
