using System.Threading.Tasks;
using Google.Protobuf;
using Host.Shell;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>One full screen of the phone app. It ends with a result for whoever opened it.</summary>
public abstract class Page
{
    internal readonly TaskCompletionSource<JToken> Ended = new(TaskCreationOptions.RunContinuationsAsynchronously);
    View view;

    public PhoneScreen Screen { get; internal set; }
    public View View => view ??= Build();

    /// <summary>Hides the 3D picture.</summary>
    public virtual bool Opaque => true;

    /// <summary>The 3D picture is dark at its top: what stands on it is light.</summary>
    public virtual bool IsDark => false;

    /// <summary>Name and parameters of the 3D page that belongs to this one, if any.</summary>
    public string Scene { get; protected set; }
    public JToken SceneData { get; protected set; }
    internal string Container;

    /// <summary>Where the keyboard was when another page came in front.</summary>
    internal View Focus;

    protected abstract View Build();

    /// <summary>The same page in the words of a new language; null for a page that keeps its words until it closes.</summary>
    internal virtual Page Anew() => null;

    /// <summary>Runs each time the page comes to the front.</summary>
    public virtual void Shown() { }

    /// <summary>Runs when the window has another size.</summary>
    public virtual void Resized() { }

    /// <summary>Runs when another page covers this one, or it has closed.</summary>
    public virtual void Hidden() { }

    /// <summary>Something of this height rises from below while the person writes; 0 when it sinks. True when the page makes room itself.</summary>
    public virtual bool Lift(float height) => false;

    /// <summary>Runs when the page's 3D picture is ready to be seen.</summary>
    public virtual void SceneShown() { }

    /// <summary>The page's own scene says something to it. False when the page doesn't know it.</summary>
    internal virtual bool Told(string action, JObject request) => false;

    /// <summary>A protobuf call of the page's scene that is the phone's to answer; null leaves it to the server.</summary>
    internal virtual Task<IMessage> Message(string service, string action, ByteString data) => null;

    /// <summary>Answers true when the page used the back key, of which its 3D part then hears nothing: a question before one leaves, words not yet sent.</summary>
    public virtual bool BackFirst() => false;

    /// <summary>Answers true when the page used the back key that its 3D part had no use for.</summary>
    public virtual bool Back() => false;

    public void Close(JToken result = null) => Screen?.Close(this, result);
}
