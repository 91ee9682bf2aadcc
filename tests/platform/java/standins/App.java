package standins;

import com.vq.lumo.lumoJNI;
import com.vq.lumo.vqAdxManager;
import java.lang.ref.WeakReference;
import java.lang.reflect.Method;
import java.lang.reflect.Modifier;
import java.util.*;
import java.util.concurrent.*;
import java.util.stream.*;
import naver.cafe.CafeSdk;

/**
 * Stands in for the phone's app: loads the game, registers the services, and runs the tests of the second library.
 * These ask for what only Java can do or see through the methods of an object of this class (see app.h).
 */
public final class App {
    private static native int runTests(App app, String filter);
    public static native String setting(String name);

    /** The words: the game, the library of the tests, and which of them to run. */
    public static void main(String[] words) throws Exception {
        System.load(words[0]);
        System.load(words[1]);
        final App app = new App();
        app.enterAll(); // before the game stands
        final int code = runTests(app, words[2]);
        app.enterAll(); // and after its end
        System.exit(code);
    }

    // --- for the stand-ins ---

    private static final ExecutorService otherThread = Executors.newSingleThreadExecutor();
    private static final List<String> calls = new ArrayList<>();
    private static final Set<String> called = new HashSet<>();

    public static void later(Runnable answer) { otherThread.execute(answer); }

    /** Notes the call of the method that calls this, as the desktop's journal would. */
    public static void note(Object... arguments) {
        final StackWalker.StackFrame caller = StackWalker.getInstance().walk(
            frames -> frames.filter(frame -> !frame.getClassName().equals(App.class.getName())).findFirst().get());
        called.add(caller.getClassName() + "." + caller.getMethodName());
        calls.add(Stream.of(arguments)
                      .map(value -> value instanceof Double ? value.toString().replaceAll("\\.0$", "") : "" + value)
                      .collect(Collectors.joining(", ", caller.getMethodName() + "(", ")")));
    }

    public static <T> T answer(T value, Object... arguments) {
        note(arguments);
        return value;
    }

    // --- for the tests ---

    private List<Object> services = List.of();
    private WeakReference<Object> watched = new WeakReference<>(null);

    public void start() throws Exception {
        settle();
        services = Services.registerAll();
        calls.clear();
        called.clear();
    }

    public void settle() throws Exception { otherThread.submit(() -> {}).get(); }

    public String takeCalls() {
        final String all = String.join("\n", calls);
        calls.clear();
        return all;
    }

    /** "3 of 94": how many of the services' methods were called since the start. */
    public String coverage() {
        final long all = services.stream().flatMap(service -> Stream.of(service.getClass().getDeclaredMethods()))
                             .filter(method -> method.getModifiers() == Modifier.PUBLIC).count();
        return called.size() + " of " + all;
    }

    private static List<Method> entries() {
        return Stream.of(lumoJNI.class, vqAdxManager.class, CafeSdk.class)
            .flatMap(owner -> Stream.of(owner.getDeclaredMethods()))
            .filter(method -> Modifier.isNative(method.getModifiers())).toList();
    }

    /** Calls an entry on the other thread. Its arguments are written out: "null", "5", "true"; "bare" has no methods. */
    public void enter(String name, String[] written) throws Exception {
        final Method entry = entries().stream().filter(method -> method.getName().equals(name)).findFirst().get();
        final Object[] values = new Object[entry.getParameterCount()];
        for (int i = 0; i < values.length; ++i)
            values[i] = valueOf(entry.getParameterTypes()[i], i < written.length ? written[i] : "null");
        otherThread.submit(() -> entry.invoke(null, values)).get();
    }

    private Object valueOf(Class<?> type, String written) {
        if (type == int.class)
            return written.equals("null") ? 0 : Integer.parseInt(written);
        if (type == boolean.class)
            return written.equals("true");
        if (written.equals("null"))
            return null;
        return type == String.class ? written : watch(written.equals("bare") ? new Object() : new Throwing());
    }

    /** Every entry with nulls and zeros, which also takes the services away. Answers how many there are. */
    public int enterAll() throws Exception {
        for (Method entry : entries())
            enter(entry.getName(), new String[0]);
        return entries().size();
    }

    static class Throwing {
        public String getUUID() { throw new IllegalStateException(); }
        public int getNetworkStatus() { throw new IllegalStateException(); }
        public void openUrl(String url) { throw new IllegalStateException(); }
    }

    private <T> T watch(T object) {
        watched = new WeakReference<>(object);
        return object;
    }

    /** Whether the bridge has let go of the last object that an entry got, or of the last text "watch me". */
    public boolean isReleased() {
        System.gc();
        return watched.get() == null;
    }

    public String echo(String text, String[] others) { return text.equals("watch me") ? watch(text) : text; }
    public String unitsOf(String text) {
        return text.chars().mapToObj(Integer::toHexString).collect(Collectors.joining(" "));
    }
    public String brokenText() { return "a\uD83Db\uDE00"; }
}
